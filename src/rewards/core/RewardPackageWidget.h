// Shows a package as one icon. Without a package it is hidden.
#pragma once
#include "RewardPackage.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"

class RewardPackageWidget : public ComponentLifecycleBroadcaster {
public:
    Event<> RewardChanged, Claimed;  // raised even if nothing changes

    const std::shared_ptr<const RewardPackage>& Package() const { return package_; }
    void SetPackage(std::shared_ptr<const RewardPackage> package) {
        package_ = std::move(package);
        RewardChanged.Raise();
    }
    bool IsClaimed() const { return isClaimed_; }
    void SetClaimed(bool isClaimed) {
        isClaimed_ = isClaimed;
        Claimed.Raise();
    }
    Node& Anchor() const { return Owner(); }

private:
    std::shared_ptr<const RewardPackage> package_;
    bool isClaimed_ = false;
};
