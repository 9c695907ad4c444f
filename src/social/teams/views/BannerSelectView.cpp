#include "BannerSelectView.h"

#include "engine/canvas/image.h"

namespace teams {
void BannerSelectorWidget::Members(MemberList& m) {
    m("selected", selected_);
    m("checkMark", checkMark_);
    m("banner", banner_);
}

void BannerSelectorWidget::Actions(ActionList& a) {
    a("PressRegistered", [this] { BannerPressed.Raise(); });
}

void BannerSelectorWidget::SetBanner(const TeamBanner& banner) {
    banner_->picture = banner.icon;
    Owner().name = banner.id;
}

void BannerSelectView::Members(MemberList& m) {
    m("grid", grid_);
    m("blackListed", blackListed_, "Ids that are never offered");
}

IBannerSelectorWidget& BannerSelectView::CreateBannerSelectorWidget() {
    return Assets::Create<BannerSelectorWidget>("TeamFundamentals/BannerSelectorWidget", *grid_);
}
}  // namespace teams
