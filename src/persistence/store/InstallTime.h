// Remembers when the game was first installed on this device. Takes over older versions' dates.
#pragma once
#include "IInstallTime.h"
#include "KorvanePlayerPrefs.h"
#include "foundation/time/date.h"

class InstallTime : public IInstallTime {
public:
    InstallTime();
    std::int64_t GetSecondsSinceFirstInstall() const override;

private:
    DateTime time_;
};
