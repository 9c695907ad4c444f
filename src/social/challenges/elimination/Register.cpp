/*
 * Wires the elimination challenge into the container. One BattleRoyaleSystem is created from the
 * listed dependencies, and its parts are then offered under the interfaces that other modules ask
 * for, so these modules share the same run without knowing the system itself.
 */
#include "BattleRoyaleCommands.h"
#include "BattleRoyaleSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/Container.h"
#include "foundation/records/kinds.h"

void RegisterBattleRoyale(Container& c) {
    AddSection<BattleRoyaleConfig>(c, "BattleRoyale");

    constexpr auto rules = "BattleRoyaleSystem";
    using Rules = BattleRoyaleSystem;
    c.Add<Rules, IFeatureManager, IMainProgressionModel, IConfigGetter<BattleRoyaleConfig>,
          ITimeTracker, IGameItemsDistributor, IBattleRoyaleUpcomingLevelsRepository, IAnalytics>(
        rules);
    c.Provides(rules, &Rules::events);
    c.Provides(rules, &Rules::activator).As<IBattleRoyaleActivator>();
    // One state object answers for all three interfaces, so progress, metadata and custom data
    // can't come from different runs.
    c.Provides(rules, &Rules::state)
        .As<IBattleRoyaleProgression, IBattleRoyaleFeatureDataRetriever,
            IBattleRoyaleGameCustomDataAccess>();
    c.Provides(rules, &Rules::elimination).As<IBattleRoyaleEliminationAlgorithm>();
    // The time interface belongs to the object that also starts and resets sprints.
    c.Provides(rules, &Rules::sprints)
        .As<IBattleRoyaleSprintAggregate, IBattleRoyaleSprintResetter, IBattleRoyaleTime>();
    c.Provides(rules, &Rules::rewards).As<IBattleRoyaleRewards>();

    c.AddClass<BattleRoyaleCommands, Commands, IBattleRoyaleActivator, BattleRoyalePersistedState,
               IBattleRoyaleSprintAggregate>("BattleRoyaleCommands");
}

void RegisterBattleRoyaleClasses() {
    Kinds<BattleRoyaleCustomSettings>::Add<BattleRoyaleDefaultCustomSettings>(
        "BattleRoyaleDefaultCustomSettings");
}
