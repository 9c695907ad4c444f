#include "engine/node/node_tree.h"
#include "social/teams/banners/BannerSelection.h"

#include <gtest/gtest.h>

using namespace teams;

namespace {
struct Signs : ITeamBanners {
    const std::vector<TeamBanner>& GetAllBanners() const override { return all; }
    const std::vector<TeamBanner> all{{"owl"}, {"gull"}, {"key"}};
};

struct Tile : IBannerSelectorWidget {
    Tile(std::string& look, std::vector<Tile*>& all) : look(look), place(look.size()) {
        look += '?';
        all.push_back(this);
    }
    Node& GetWidgetObject() override { return node; }
    void SetBanner(const TeamBanner&) override {}
    void ShowCheckMark() override { hasMark = true; }
    void HideCheckMark() override { hasMark = false; }
    void Select() override { look[place] = '1'; }
    void Deselect() override { look[place] = '0'; }

    std::string& look;
    const std::size_t place;
    bool hasMark = true;
    Node& node = NodeTree::Current().CurrentScene().AddChild("tile");
};

struct Tiles : IBannerSelectorWidgetFactory {
    NodeTree tree;
    IBannerSelectorWidget& CreateBannerSelectorWidget() override {
        return *tiles.emplace_back(std::make_unique<Tile>(look, all));
    }
    std::string look;
    std::vector<Tile*> all;
    std::vector<std::unique_ptr<Tile>> tiles;
};
}  // namespace

TEST(BannerSelection, SelectsAtMostOneBanner) {
    const Signs signs;
    Tiles tiles;
    BannerSelection selection(signs, tiles);
    EXPECT_EQ(selection.GetSelectedBanner(), "");
    selection.SelectDefaultBanner();
    EXPECT_EQ(tiles.look, "100");
    tiles.all[2]->BannerPressed.Raise();
    EXPECT_EQ(tiles.look, "001");
    EXPECT_EQ(selection.GetSelectedBanner(), "key");
    selection.SetCurrentBanner("gull");
    EXPECT_TRUE(tiles.all[1]->hasMark && !tiles.all[0]->hasMark);
    selection.SelectBanner("unknown");
    EXPECT_EQ(tiles.look, "000");
    selection.BlackListIds({"owl"});
    EXPECT_EQ(selection.GetWidgetsObjects(),
              (std::vector<Node*>{&tiles.all[1]->node, &tiles.all[2]->node}));
}
