// Choosing one of the banners: a tile for each, of which one is selected, and the team's present
// one has a check mark. It lasts for one showing.
#pragma once
#include "TeamBanners.h"
#include "foundation/events/event.h"

#include <memory>

class Node;

namespace teams {
struct IBannerSelectorWidget {
    virtual ~IBannerSelectorWidget() = default;
    Event<> BannerPressed;
    virtual Node& GetWidgetObject() = 0;
    virtual void SetBanner(const TeamBanner& banner) = 0;
    virtual void ShowCheckMark() = 0;
    virtual void HideCheckMark() = 0;
    virtual void Select() = 0;
    virtual void Deselect() = 0;
};

struct IBannerSelectorWidgetFactory {
    virtual ~IBannerSelectorWidgetFactory() = default;
    virtual IBannerSelectorWidget& CreateBannerSelectorWidget() = 0;
};

class BannerSelection {
public:
    BannerSelection(const ITeamBanners& banners, IBannerSelectorWidgetFactory& widgets);

    void SelectDefaultBanner() { SelectBanner(banners_.GetDefaultBannerId()); }
    void SelectBanner(std::string_view bannerId);  // all others lose it, also for an unknown one
    void SetCurrentBanner(std::string_view bannerId);
    void BlackListIds(const std::vector<std::string>& bannerIds);       // their tiles go
    const std::string& GetSelectedBanner() const { return selected_; }  // empty: none
    std::vector<Node*> GetWidgetsObjects() const;

private:
    struct Tile {
        std::string bannerId;
        IBannerSelectorWidget* widget;  // as long as its node
        Connection pressed;
    };

    const ITeamBanners& banners_;
    std::vector<Tile> tiles_;
    std::string selected_;
};
}  // namespace teams
