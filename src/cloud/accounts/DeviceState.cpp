#include "DeviceState.h"

namespace {
const TimeSpan expirationPeriod = TimeSpan::FromDays(30);
}

void DeviceState::ResetDevice() {
    persisted_.Device.reset();
    persisted_.DeviceHash.reset();
    storage_.Save(persisted_);
}

void DeviceState::SetRegistered(CloudDevice device, std::string deviceHash) {
    persisted_ = {std::move(device), std::move(deviceHash), DateTime::UtcNow()};
    storage_.Save(persisted_);
}

bool DeviceState::IsUpToDate(const std::string& deviceHash) const {
    return persisted_.Device && persisted_.DeviceHash == deviceHash &&
           DateTime::UtcNow() - persisted_.RefreshedAt < expirationPeriod;
}
