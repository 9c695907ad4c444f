#include "minigames/nightmares/view/NightmareCollectGoalWidget.h"
#include "minigames/nightmares/view/NightmareReactions.h"
#include "minigames/nightmares/view/SnofflesDynamiteNightmare.h"

#include <gtest/gtest.h>

TEST(Dangers, TheFuseWaitsForTheMoves) {
    const struct {
        float burnt;
        int movesLeft, maxMoves;
        float speed;
    } cases[] = {
        {0, 20, 20, 4},    {0.01f, 20, 20, 0},                      // waits for the first move
        {0.2f, 15, 20, 4}, {0.26f, 15, 20, 0}, {0.26f, 20, 20, 0},  // moves were added, so it waits
        {0.9f, 0, 20, 1},  {0, 0, 0, 0},
    };
    for (const auto& [burnt, movesLeft, maxMoves, speed] : cases)
        EXPECT_EQ(
            (SnofflesDynamiteNightmareBackgroundContent::Fuse{burnt, movesLeft, maxMoves}.Speed(4)),
            speed)
            << burnt << " " << movesLeft;
}

TEST(Dangers, ClocksTellMinutesAndSeconds) {
    const std::pair<float, const char*> cases[] = {
        {125.2f, "02:06"}, {0, "00:00"}, {-3, "00:00"}, {3600, "60:00"}, {6000, "100:00"}};
    for (const auto& [seconds, text] : cases)
        EXPECT_EQ(NightmareCollectGoalWidget::ClockText(seconds), text);
}

TEST(Dangers, AFaceFitsTheNearestValue) {
    const std::vector<CharacterAnimationValue> faces = {{"", "", 1}, {"", "", 0.5f}, {"", "", 0}};
    for (const auto& [distance, best] : {std::pair(1.0f, 0), {0.75f, 0}, {0.7f, 1}, {0.1f, 2}})
        EXPECT_EQ(VisualNightmareAnimationReactions::FindBest(faces, distance), best);
    EXPECT_EQ(VisualNightmareAnimationReactions::FindBest({}, 1), -1);
}
