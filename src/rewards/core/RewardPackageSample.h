// Puts the package that is written in the template into the widget on the same node.
#pragma once
#include "RewardPackageWidget.h"

class RewardPackageSample : public Component {
public:
    void Members(MemberList& m) override { m("package", package_); }
    // Runs before the widget is created, because a widget without a package hides its node.
    void OnMembersRead() override {
        if (auto* const widget = Owner().Find<RewardPackageWidget>()) widget->SetPackage(package_);
    }

private:
    std::shared_ptr<RewardPackage> package_;
};
