/*
 * Checks which of three crack pictures is chosen as the counter falls from 5 to 0.
 */
#include "minigames/tilematch/view/FxAnimationViews.h"

#include <gtest/gtest.h>

TEST(Starch, CracksWithEachClothUntilItIsSoft) {
    // Cracks begin below countUnlockFrozen: with 3, the counters 5 to 3 give 0, then 2 gives 1 and
    // 1 gives 2. With 5 the last picture is reached at 3 and stays until 0.
    const struct {
        int countUnlockFrozen;
        const char* seen;  // picture index with 5 to 0 cloths still to be taken; 3: no picture
    } cases[] = {{3, "000123"}, {2, "000013"}, {5, "012223"}};
    for (const auto& [countUnlockFrozen, seen] : cases) {
        std::string stages;
        for (int counter = 5; counter >= 0; --counter)
            stages += std::to_string(
                tiles::FrozenFxAnimationView::StageFor(counter, countUnlockFrozen, 3));
        EXPECT_EQ(stages, seen) << countUnlockFrozen;
    }
}
