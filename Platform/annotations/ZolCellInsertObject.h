#pragma once
#include "ZolFeatureObject.h"

/** What a cell of a table can show in place of its text. */
class ZolCellInsertObject : public ZolFeatureObject {
public:
  /** By it the cell knows what it shows. */
  int GetNumber() const { return _number; }
  void SetNumber(int number) { Assign(_number, number); }
  /** The text of the cell is seen again. */
  void Delete() override;
  /** With its cell, or for another one. */
  void Leave() { ZolFeatureObject::Delete(); }

protected:
  ZolCellInsertObject(const ZolString& typeName, int number) : ZolFeatureObject(typeName), _number(number) {}

private:
  int _number;
};

/** A view that is shown by a cell. It goes with the view. */
class ZolCellViewObject : public ZolCellInsertObject {
  ZOL_CLASS(ZolCellViewObject);

public:
  ZolCellViewObject(ZolFeatureObject* view, int number) : ZolCellInsertObject("DrwCellView", number)
  {
    AddLinkTo(view);
  }
  ZolFeatureObject* GetShownView() const;
  bool GoesWith(const ZolFeatureObject*) const override { return true; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolCellViewObject(*this); }
};
