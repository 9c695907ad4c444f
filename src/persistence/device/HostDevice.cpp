#include "HostDevice.h"

#include "ActivityManager.h"
#include "engine/host/host.h"

HostActivityEvents::HostActivityEvents(Host& host)
    : focus_(host.FocusChanged.Connect([this](bool focused) {
          ActivityManager::Message("onWindowFocusChanged", focused ? "1" : "0");
          FocusChanged.Raise(focused);
      })),
      pause_(host.PauseChanged.Connect([](bool paused) {
          if (!paused) ActivityManager::Message("onResume");
      })),
      quit_(host.Quitting.Connect([this] { Quitting.Raise(); })),
      link_(host.LinkArrived.Connect(
          [](std::string_view link) { ActivityManager::Message("onOpenUrl", link); })),
      resumed_(ActivityManager::onResumeEvent.Connect([this] { Resumed.Raise(); })) {}
