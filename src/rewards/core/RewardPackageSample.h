// Puts a package that a template writes down into the widget beside it.
#pragma once
#include "RewardPackageWidget.h"

class RewardPackageSample : public Component {
public:
    void Members(MemberList& m) override { m("package", package_); }
    void OnCreated() override { Owner().Find<RewardPackageWidget>()->SetPackage(package_); }

private:
    std::shared_ptr<RewardPackage> package_;
};
