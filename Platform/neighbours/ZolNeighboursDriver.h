#pragma once
#include "ZolBaseUnknown.h"
#include "ZolQelSettingsToolbox.h"

/**
 * How a test sets up the neighbourhood of a drawing, as far as it is no object of its own. The commands never use it.
 * Types and attribute values come from ZolKnowledgeType and ZolKnowledgeData, parameters from ZolParameterObject, products
 * from ZolPlmComponent, 3D elements and their load state from ZolPartElement.
 */
class ZolNeighboursDriver {
public:
  /** Whatever the editor shows, these settings are read. */
  static void SetSettingsLocation(ZolQelSettingsLocation location);
  static bool HasSettingsLocation() { return s_hasLocation; }
  static ZolQelSettingsLocation GetSettingsLocation() { return s_location; }

  /** Whether picks lie in the current assembly and in the favorite context: yes at first. */
  static void SetInAssemblyContext(bool isIn) { s_isInAssembly = isIn; }
  static void SetInFavoriteContext(bool isIn) { s_isInFavorite = isIn; }
  static bool IsInAssemblyContext() { return s_isInAssembly; }
  static bool IsInFavoriteContext() { return s_isInFavorite; }

  /** Without the sketcher there are no settings of it. */
  static void SetSketcher(bool isThere) { s_hasSketcher = isThere; }
  static bool HasSketcher() { return s_hasSketcher; }

  /** The object stands for one parameter from now on: it offers ZolIParmSelector. It does not keep it alive. */
  static void SelectParameter(ZolBaseUnknown* object, ZolBaseUnknown* parameter);

  /** The next updates of the feature, and its analyses for a dimension, raise an error with this key; an empty key ends that. */
  static void RaiseOnUpdate(ZolBaseUnknown* feature, const ZolString& key);
  static void OnUpdate(const ZolBaseUnknown* feature);

  /** How many catalogs the user makes in the next dialogs for new objects; 0: he cancels. */
  static void SetNewObjects(int count) { s_newObjects = count; }
  static int GetNewObjects() { return s_newObjects; }
  static void SetNewPLMNewUI(bool isUsed) { s_hasNewUI = isUsed; }
  static bool HasNewPLMNewUI() { return s_hasNewUI; }

  /** How the database answers who wants to open something. */
  enum Opening { Works, IsBusy, Fails, IsMissing };
  static void SetOpening(Opening opening) { s_opening = opening; }
  static Opening GetOpening() { return s_opening; }
  static void OnOpened(const std::vector<ZolBaseUnknown_var>& components, bool inFavoriteContext);
  /** The names of what was opened since the last call: "Rim + Wheel", or "Rim in its favorite context". */
  static std::vector<std::string> TakeOpened();

  static void Reset();

private:
  static bool s_hasLocation, s_isInAssembly, s_isInFavorite, s_hasSketcher, s_hasNewUI;
  static int s_newObjects;
  static Opening s_opening;
  static ZolQelSettingsLocation s_location;
};
