// Tests where the players stand before the field moves, and which of them will fall.
#include "social/challenges/lava/FloorIsLavaViewAnimationState.h"
#include "social/challenges/lava/view/FloorIsLavaMainViewData.h"
#include "social/challenges/lava/view/FloorIsLavaTile.h"

#include <gtest/gtest.h>

namespace {
struct Strangers : IFloorIsLavaAvatarGenerator {
    std::vector<FloorIsLavaAvatar> GetCurrentSprintAvatars(int) const override { return {}; }
    std::vector<FloorIsLavaAvatar> GenerateRandomAvatars(int count) const override {
        return std::vector<FloorIsLavaAvatar>(std::size_t(std::max(0, count)), {"game", "?"});
    }
};

std::string FacesOf(const std::vector<FloorIsLavaAvatar>& avatars) {
    std::string text;
    for (const FloorIsLavaAvatar& one : avatars) text += one.ImageId;
    return text;
}
}  // namespace

TEST(JamField, VisiblePlayersOnlyFallIfTooFewAreLeft) {
    constexpr int capacity = 5;
    const struct {
        const char* before;
        int left;
        bool hasLost;
        const char *stay, *fall;
    } cases[] = {{"abcdefgh", 6, false, "abcdefgh", "??"},
                 {"abcdefgh", 5, false, "abcdefgh", "???"},
                 {"abcdefgh", 4, false, "abcd", "efgh"},
                 {"abc", 3, false, "abc", ""},
                 {"ab", 1, false, "a", "b"},
                 {"abcdefgh", 4, true, "abcde", "fgh"},  // and the player falls too
                 {"ab", 1, true, "ab", ""},
                 {"a", 1, true, "a", ""}};
    for (const auto& one : cases) {
        FloorIsLavaViewAnimationStateDTO before{2, 0, {}};
        for (const char face : std::string_view(one.before))
            before.PreviousAvatars.push_back({"game", std::string(1, face)});
        before.PreviousNumberOfPlayers = int(before.PreviousAvatars.size());
        const FloorIsLavaMainViewData now{.Levels = {3, 5},
                                          .Players = {one.left, 100},
                                          .CurrentProgress = 3,
                                          .HasLost = one.hasLost};
        const auto data = GetSnapshotData(now, before, Strangers(), capacity);
        EXPECT_EQ(FacesOf(data.Avatars) + "-" + FacesOf(data.DroppedAvatars),
                  std::string(one.stay) + "-" + one.fall);
        EXPECT_EQ(data.Players.Current, before.PreviousNumberOfPlayers);
        EXPECT_EQ(data.Levels, (FloorIsLavaCounterData{2, 5}));
        EXPECT_EQ(data.CurrentProgress, 2);
    }
}

TEST(JamField, AvatarsDontOverlap) {
    constexpr int faces = 39;
    constexpr float apart = 60;
    for (int i = 0; i < faces; ++i)
        for (int other = 0; other < i; ++other)
            EXPECT_GT(Length(PositionInCrowd(i) - PositionInCrowd(other)), apart)
                << i << " " << other;
}
