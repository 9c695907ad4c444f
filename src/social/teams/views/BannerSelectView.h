// The view for choosing a banner from a grid.
#pragma once
#include "TeamScreen.h"
#include "social/teams/banners/BannerSelection.h"

class Image;

namespace teams {
// The tile of one banner.
class BannerSelectorWidget : public Component, public IBannerSelectorWidget {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    Node& GetWidgetObject() override { return Owner(); }
    void SetBanner(const TeamBanner& banner) override;
    void ShowCheckMark() override { checkMark_->SetActive(true); }
    void HideCheckMark() override { checkMark_->SetActive(false); }
    void Select() override { selected_->SetActive(true); }
    void Deselect() override { selected_->SetActive(false); }

private:
    Ref<Node> selected_, checkMark_;
    Ref<Image> banner_;
};

class BannerSelectView : public TeamScreen, public IBannerSelectorWidgetFactory {
public:
    void Members(MemberList& m) override;
    IBannerSelectorWidget& CreateBannerSelectorWidget() override;
    const std::vector<std::string>& BlackListedBannerIds() const { return blackListed_; }

private:
    Ref<Node> grid_;
    std::vector<std::string> blackListed_;
};
}  // namespace teams
