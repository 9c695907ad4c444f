// Remembers when the game came to this device; the earliest date that older versions have kept
// counts.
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
