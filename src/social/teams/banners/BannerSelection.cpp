/*
 * Builds one tile widget per banner and keeps the tiles in step with the selection. The
 * constructor connects each tile's press to SelectBanner, which updates all tiles and records the
 * id in selected_. SetCurrentBanner adds the check mark independently of the selection, and
 * BlackListIds drops tiles together with their nodes.
 */
#include "BannerSelection.h"

#include "engine/node/node.h"
#include "foundation/collections/contains.h"

namespace teams {
BannerSelection::BannerSelection(const ITeamBanners& banners, IBannerSelectorWidgetFactory& widgets)
    : banners_(banners) {
    for (const TeamBanner& banner : banners.GetAllBanners()) {
        IBannerSelectorWidget& widget = widgets.CreateBannerSelectorWidget();
        widget.SetBanner(banner);
        widget.HideCheckMark();
        tiles_.push_back({banner.id, &widget, widget.BannerPressed.Connect([this, id = banner.id] {
                              SelectBanner(id);
                          })});
    }
}

void BannerSelection::SelectBanner(std::string_view bannerId) {
    // Cleared first, so that an unknown id leaves nothing selected.
    selected_.clear();
    for (const Tile& tile : tiles_) {
        if (tile.bannerId != bannerId) {
            tile.widget->Deselect();
        } else {
            tile.widget->Select();
            selected_ = tile.bannerId;
        }
    }
}

void BannerSelection::SetCurrentBanner(std::string_view bannerId) {
    for (const Tile& tile : tiles_)
        if (tile.bannerId == bannerId) tile.widget->ShowCheckMark();
}

void BannerSelection::BlackListIds(const std::vector<std::string>& bannerIds) {
    std::erase_if(tiles_, [&](const Tile& tile) {
        const bool goes = Contains(bannerIds, tile.bannerId);
        // Destroys the node while the tile still has the pointer. The tile goes right after, so
        // tiles_ keeps no pointer to a dead widget.
        if (goes) tile.widget->GetWidgetObject().Destroy();
        return goes;
    });
    // No other tile takes over the selection.
    if (Contains(bannerIds, selected_)) selected_.clear();
}

std::vector<Node*> BannerSelection::GetWidgetsObjects() const {
    std::vector<Node*> nodes;
    for (const Tile& tile : tiles_) nodes.push_back(&tile.widget->GetWidgetObject());
    return nodes;
}
}  // namespace teams
