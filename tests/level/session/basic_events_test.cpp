/*
 * Raises final results for sessions with different end states and collects the won and lost events
 * that follow in one string, which checks their number and order too.
 */
#include "level/session/EndedAs.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionBasicEvents.h"
#include "level/session/LevelSessionData.h"

#include <gtest/gtest.h>

TEST(LevelSessionBasicEvents, TellWhetherALevelWasWon) {
    ILevelSessionEvents sessions;
    LevelSessionBasicEvents basic(sessions);
    std::string told;
    const auto note = [&told](const char* how) {
        return [&told, how](const LevelPlayingContext& level) {
            told += how + level.Difficulty() + " ";
        };
    };
    const Connection won = basic.OnLevelWon.Connect(note("won ")),
                     lost = basic.OnLevelLost.Connect(note("lost "));
    LevelSessionIdContainer id;
    // This session has neither context nor reader, and must be passed over without adding a word.
    LevelSessionData withoutLevel(id);
    sessions.FinalResult.Raise(withoutLevel);
    using enum LevelState;
    // Undetermined raises neither event, Completed counts as won, and both Failed and Abandoned
    // count as lost, hence three entries for four sessions.
    for (const LevelState end : {Undetermined, Completed, Failed, Abandoned}) {
        LevelSessionData session(id);
        session.SetContext(LevelPlayingContext("Main", "Normal", "Hard"));
        session.AddCustomData<ILevelPlayStateReader>(std::make_shared<EndedAs>(end));
        sessions.FinalResult.Raise(session);
    }
    EXPECT_EQ(told, "won hard lost hard lost hard ");
}
