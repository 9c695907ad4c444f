// Puts a package that a template writes down into the widget beside it.
#pragma once
#include "RewardPackageWidget.h"

class RewardPackageSample : public Component {
public:
    void Members(MemberList& m) override { m("package", package_); }
    // Before the widget is created: without a package it would switch its node off.
    void OnMembersRead() override {
        if (auto* const widget = Owner().Find<RewardPackageWidget>()) widget->SetPackage(package_);
    }

private:
    std::shared_ptr<RewardPackage> package_;
};
