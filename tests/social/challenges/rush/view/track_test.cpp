// Tests when an animation along the track passes each stage and each street.
#include "foundation/text/format.h"
#include "social/challenges/rush/view/LevelRushAnimation.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {
std::string Text(const std::vector<LevelRushAnimationTrigger>& triggers) {
    std::string text;
    for (const auto& trigger : triggers)
        text += Format("{0}:{1} ", trigger.Index, int(std::lround(trigger.Progress * 100)));
    return text;
}
}  // namespace

TEST(MailRunTrack, ReportsStagesAndStreetsAtTheirPositions) {
    // Two streets of two stages, the second street twice as long.
    const StagePositions positions{100, 200, 300, 500, 700};
    std::vector<ViewReward> rewards(2);
    rewards[0].CumulativeSuccessesToUnlock = 2;
    rewards[1].CumulativeSuccessesToUnlock = 4;
    const struct {
        int from, to;
        const char *stages, *tiers;
    } cases[] = {{0, 1, "0:0 1:100 ", ""},
                 {0, 4, "0:0 1:17 2:33 3:67 4:100 ", "1:33 2:100 "},
                 {2, 4, "2:0 3:50 4:100 ", "1:0 2:100 "},
                 {2, 2, "2:100 ", "1:100 "},
                 {3, 3, "3:100 ", ""},
                 {3, 2, "3:0 2:100 ", ""}};
    for (const auto& one : cases) {
        EXPECT_EQ(Text(CreateStageMarkers(positions, one.from, one.to)), one.stages);
        EXPECT_EQ(Text(CreateTierMarkers(positions, one.from, one.to, rewards)), one.tiers)
            << one.from << one.to;
    }
}
