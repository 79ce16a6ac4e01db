#pragma once
#include "ZolExtAnnotManipAgent.h"

/** That of annotations in drawings. */
class ZolDrwAnnotManipAgent : public ZolExtAnnotManipAgent {
  ZOL_CLASS(ZolDrwAnnotManipAgent);

public:
  /** The path leads to the annotation or to its view. */
  ZolDrwAnnotManipAgent(ZolPathElement* path, ZolBaseUnknown* annotation, ManipulationMode mode,
                        UndoMode undoMode);
  ~ZolDrwAnnotManipAgent() override;
  void RemoveModelEventsCallback() override;

private:
  void OnModelEvent(const char* event, void* publisher, ZolNotification* notification, void*, int);

  ZolBaseUnknown_WR _publisher;  // of the events of the annotation's father
  int _modelCallback = 0;
};
