#include "HostDevice.h"

#include "engine/host/facts.h"
#include "engine/host/host.h"

HostActivityEvents::HostActivityEvents(Host& host)
    : focus_(host.FocusChanged.Connect([this](bool focused) { FocusChanged.Raise(focused); })),
      pause_(host.PauseChanged.Connect([this](bool paused) {
          if (!paused) Resumed.Raise();
      })),
      quit_(host.Quitting.Connect([this] { Quitting.Raise(); })) {}

std::string HostSystemInfo::GetDeviceId() const { return hostFacts.deviceId; }
std::string HostSystemInfo::GetVersionCode() const {
    return std::to_string(hostFacts.versionNumber);
}
std::string HostSystemInfo::GetVersionName() const { return hostFacts.version; }
