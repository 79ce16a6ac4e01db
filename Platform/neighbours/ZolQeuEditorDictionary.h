#pragma once
#include <list>

#include "ZolFrmEditor.h"

/** A value for each editor, gone with it at the latest when the dictionary is next used. */
template <class T>
class ZolQeuEditorDictionary {
public:
  bool Has(ZolFrmEditor* editor) { return Find(editor) != nullptr; }
  /** With a value as it is made; E_FAIL when the editor has one. */
  HRESULT Insert(ZolFrmEditor* editor)
  {
    if (!editor || Has(editor)) return E_FAIL;
    _entries.emplace_back().editor = editor;
    return S_OK;
  }
  /** Null without one. */
  T* Find(ZolFrmEditor* editor)
  {
    _entries.remove_if([](const Entry& entry) { return !entry.editor.Get(); });
    for (Entry& entry : _entries)
      if (entry.editor.Get() == editor) return &entry.value;
    return nullptr;
  }
  void Remove(ZolFrmEditor* editor)
  {
    _entries.remove_if([editor](const Entry& entry) { return entry.editor.Get() == editor; });
  }

private:
  struct Entry {
    ZolBaseUnknown_WR editor;
    T value;
  };
  std::list<Entry> _entries;
};
