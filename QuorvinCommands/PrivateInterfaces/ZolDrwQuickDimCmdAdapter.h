#pragma once
#include "ZolQuickDimCmdExtNew.h"

ZOL_FORWARD(ZolIAnnFactory);

/** Creates the dimensions of a drawing. Alone it makes all kinds; each variant below keeps to one family, and remembers how the
 * user measures that. */
class ZolDrwQuickDimCmdAdapter : public ZolQuickDimCmdExtNew {
  ZOL_CLASS(ZolDrwQuickDimCmdAdapter);

protected:
  explicit ZolDrwQuickDimCmdAdapter(const ZolDrwDimMode* mode);

  ZolQel3PtsAmbiguityAgent* Create3PtsAmbiguityAgent() override;
  void FillBodyList() override {}
  HRESULT SelectionProcessed() override { return E_NOTIMPL; }
  HRESULT CreatePointOnCurve(ZolBaseUnknown_var& point) override;
  ZolIDrwDimDimension_var DimensionFactory(const ZolMathPoint2D* position, ZolDrwDimType type) override;
  ZolDimAgentExt* ManipAgent_Create(const ZolIDrwDimDimension_var& dimension, std::uint64_t style) override;
  ZolDimAgentExt* ManipAgentSystem_Create(const ZolIDrwDimSystem_var& system) override;
  void RebuildDimension(const ZolIDrwDimDimension_var& dimension) override;
  void DestroyDimension(const ZolIDrwDimDimension_var& dimension) override;
  void PutElemIntoCSO(ZolBaseUnknown* element) override;

  void Virtual_ManipAgentStyle(std::uint64_t& style) override;
  void Virtual_SelEngineStyle(unsigned& style) override;
  void Virtual_InitMeasuringMode(int& chosen, int& applied) override;
  void Virtual_SaveMeasuringMode() override;
  void Virtual_FilterDimensionDefinition(ZolRawCollint& types, int& chosen) override {}
  bool Virtual_CoordDimAutorized() override { return _mode == ZolDrwDimModeSingle; }
  bool WorkWithTrueSystem() override { return true; }
  unsigned char Condition_WarningDlgBox(void*) override;
  HRESULT SetSelectionScope(unsigned scope) override;

  ZolString GetRepositoryName() const override { return "DraftingOptions"; }
  ZolString GetPreferenceName() const override { return "DraftingOptions"; }
  void ReadDimLinePosAssoc(int& value) override { ReadSetting("DimLinePosRelative", value); }
  void ReadDimLinePosDist(double& value) override { ReadSetting("DimLinePosValue", value); }
  void ReadSketcherMode(int& value) override { ReadSetting("DimSketch", value); }
  void ReadPreventTrueDim(int& value) override { ReadSetting("PreventTrueDimension", value); }

private:
  /** Where the choice of the measuring mode is remembered. */
  int& GetLastSwitch() const;
  /** Copies of all selections that a dimension of this type is made of; none when something is missing. */
  std::vector<ZolAnn3D2DSelection> GetMeasured(ZolDrwDimType type);
  void CreateSystem(const ZolIAnnFactory_var& factory, const ZolIDrwDimDimension_var& first);
  /** Between the two crossings that were selected. It only carries the dimension. */
  HRESULT CreateLine(ZolBaseUnknown_var& line, ZolBaseUnknown_var (&ends)[2]);
};

/** What sets one family of dimensions apart. */
struct ZolDimFamily {
  const char* favouriteKey;
  const char* styleType;
  std::vector<int> types;  // ZolDrwDimType, the best first
  std::uint64_t manipulatorStyle;
  unsigned engineStyle;
  int* lastSwitch;         // null: nothing is remembered
  bool measuresProjected;  // else on the element as long as the user has chosen nothing
};

/** A command that makes one family. */
class ZolDrwDimFamilyCmd : public ZolDrwQuickDimCmdAdapter {
  ZOL_CLASS(ZolDrwDimFamilyCmd);

public:
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

protected:
  ZolDrwDimFamilyCmd(const ZolDrwDimMode* mode, const ZolDimFamily& family);

  void Virtual_ManipAgentStyle(std::uint64_t& style) override;
  void Virtual_SelEngineStyle(unsigned& style) override { style |= _family.engineStyle; }
  void Virtual_InitMeasuringMode(int& chosen, int& applied) override;
  void Virtual_SaveMeasuringMode() override;
  void Virtual_FilterDimensionDefinition(ZolRawCollint& types, int& chosen) override;
  bool Virtual_CoordDimAutorized() override { return false; }

private:
  const ZolDimFamily& _family;
};

class ZolDrwAngleDimCmdAdapter : public ZolDrwDimFamilyCmd {
  ZOL_CLASS(ZolDrwAngleDimCmdAdapter);

public:
  /** Crossings are not looked for, in this command and the next ones. */
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

protected:
  explicit ZolDrwAngleDimCmdAdapter(const ZolDrwDimMode* mode);
};

class ZolDrwDiameterDimCmdAdapter : public ZolDrwDimFamilyCmd {
  ZOL_CLASS(ZolDrwDiameterDimCmdAdapter);

protected:
  explicit ZolDrwDiameterDimCmdAdapter(const ZolDrwDimMode* mode);
};

class ZolDrwLengthDistanceDimCmdAdapter : public ZolDrwDimFamilyCmd {
  ZOL_CLASS(ZolDrwLengthDistanceDimCmdAdapter);

protected:
  explicit ZolDrwLengthDistanceDimCmdAdapter(const ZolDrwDimMode* mode);
};

class ZolDrwRadiusDimCmdAdapter : public ZolDrwDimFamilyCmd {
  ZOL_CLASS(ZolDrwRadiusDimCmdAdapter);

protected:
  explicit ZolDrwRadiusDimCmdAdapter(const ZolDrwDimMode* mode);
};
