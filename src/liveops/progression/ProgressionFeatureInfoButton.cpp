#include "ProgressionFeatureInfoButton.h"

#include "ProgressionFeatureViews.h"

void ProgressionFeatureInfoButton::Members(MemberList& m) { m("featureId", featureId_); }

void ProgressionFeatureInfoButton::Actions(ActionList& a) {
    a("InvokePressed", [this] {
        if (handler_) handler_->OnPressed(featureId_);
    });
}

void ProgressionFeatureInfoButtonLifecycleHandler::OnPressed(const std::string& featureId) {
    const auto found = viewControllers_.find(featureId);
    if (fiber_.IsTerminated() && found != viewControllers_.end())
        fiber_.Start(found->second->Run());
}
