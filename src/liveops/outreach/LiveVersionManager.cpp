#include "LiveVersionManager.h"

#include "persistence/device/ISystemInfo.h"

#include <cstdlib>

void LiveVersionConfig::Members(MemberList& m) {
    m("VersionNumber", VersionNumber);
    m("ForceUpdateVersionNumber", ForceUpdateVersionNumber);
}

int LiveVersionManager::Version() const { return std::atoi(systemInfo_.GetVersionCode().c_str()); }

bool LiveVersionManager::IsMandatoryUpdateAvailable() const {
    return Version() < configuration_.Get()->ForceUpdateVersionNumber;
}

bool LiveVersionManager::DoesVersionNeedUpdating() const {
    return Version() < configuration_.Get()->VersionNumber;
}
