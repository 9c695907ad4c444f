#include "LevelRewardCheats.h"

#include "foundation/console/commands.h"
#include "foundation/text/format.h"

LevelRewardCheats::LevelRewardCheats(Commands& commands, ILevelRewardsModel& levelRewardsModel,
                                     IConfigGetter<LevelRewardsConfig>& configGetter) {
    ILevelRewardsModel& model = levelRewardsModel;
    const auto setting = [&](void (ILevelRewardsModel::*set)(int)) {
        return [&commands, &model, set](int count) {
            if (count < 0)
                return commands.Fail(Format("The number must be at least 0, not {0}", count));
            (model.*set)(count);
            model.Save();
        };
    };
    commands.Add("LevelRewards.SetFailCounter",
                 "Sets how many levels were lost since the last present", {{"numFails"}},
                 setting(&ILevelRewardsModel::SetFails));
    commands.Add("LevelRewards.SetWinCounter",
                 "Sets how many levels were won since the last present", {{"numWins"}},
                 setting(&ILevelRewardsModel::SetWins));
    commands.Add("LevelRewards.Reset", "Resets to 0 fails and wins", [&model] {
        model.Reset();
        model.Save();
    });
    commands.Add("LevelRewards.ShowProgress", "Prints how close the next present is",
                 [&model, &configGetter] {
                     const auto config = configGetter.Get();
                     PrintLine(Format("fails: {0}/{1}, wins: {2}/{3}", model.Fails(),
                                      config->numberOfFailsToEnable, model.Wins(),
                                      config->numberOfWinsToEnable));
                 });
}
