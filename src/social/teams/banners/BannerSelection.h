// Lets the player choose a banner. Each banner on offer has a tile. At most one tile is selected,
// and the team's current banner has a check mark. Create a new object each time the view opens.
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
    void SelectBanner(std::string_view bannerId);  // selects nothing if the id is unknown
    void SetCurrentBanner(std::string_view bannerId);
    void BlackListIds(const std::vector<std::string>& bannerIds);       // removes their tiles
    const std::string& GetSelectedBanner() const { return selected_; }  // empty if none
    std::vector<Node*> GetWidgetsObjects() const;

private:
    struct Tile {
        std::string bannerId;
        IBannerSelectorWidget* widget;  // exists as long as its node
        Connection pressed;
    };

    const ITeamBanners& banners_;
    std::vector<Tile> tiles_;
    std::string selected_;
};
}  // namespace teams
