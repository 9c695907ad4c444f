#include "cloud/usersettings/view/UserSettingsProvider.h"
#include "foundation/records/json_text.h"

#include <gtest/gtest.h>

TEST(UserSettingsProvider, ComparesTheProgressOfBothPlayers) {
    const struct {
        const char* document;
        int coins, stars, level, rockets;
    } cases[] = {
        {R"({"in":{"it":{"Coin":7,"star":2,"BoosterRocket":3}},"userProgression":{"progress":12}})",
         7, 2, 12, 3},
        {R"({"userProgression":{"progress":4}})", 0, 0, 4, 0},
        {R"({"in":[1],"userProgression":"x"})", 0, 0, 0, 0},
        {"{}", 0, 0, 0, 0}};
    for (const auto& [document, coins, stars, level, rockets] : cases) {
        const SettingsState state =
            UserSettingsProvider::StateOf(JsonText::Parse(document)->Top().Tree());
        EXPECT_EQ(state.GameCurrency, coins) << document;
        EXPECT_EQ(state.StoryCurrency, stars) << document;
        EXPECT_EQ(state.Level, level) << document;
        EXPECT_EQ(state.Rocket, rockets) << document;
    }
}
