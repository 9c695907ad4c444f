#include "LevelRewardCheats.h"
#include "LevelRewardsModifiers.h"
#include "LevelRewardsSequence.h"
#include "LevelRewardsSystem.h"
#include "LevelRewardsTag.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "level/end/ILevelCompletedSequencesRegistry.h"
#include "persistence/settings/SettingsSections.h"

static void RegisterModifiers(Container& c) {
    constexpr auto modifiers = "LevelRewardsModifiersSystemComposer";
    using Modifiers = LevelRewardsModifiersSystemComposer;
    c.Add<Modifiers, ILevelSessionEvents, IGameItemModifiersRegistry>(modifiers);
    c.Provides(modifiers, &Modifiers::difficultyMultiplier)
        .As<ILevelRewardsModifiersDifficultyMultiplierProvider>();
    c.Provides(modifiers, &Modifiers::combinedMultiplierRegistry)
        .As<ILevelRewardsModifiersCombinedMultiplierRegistry>();
    c.Provides(modifiers, &Modifiers::multiplierForCurrentAttempt)
        .As<ILevelRewardsModifiersMultiplierForCurrentAttempt>();
    c.Provides(modifiers, &Modifiers::affectedItems)
        .As<ILevelRewardsModifiersAffectedItemsMainProvider,
            ILevelRewardsModifiersAffectedItemsProviderRegistryWriter,
            ILevelRewardsModifiersIsItemAffected>();
    c.Provides(modifiers, &Modifiers::amountModifier).As<ILevelRewardsModifiersAmountModifier>();
    c.Provides(modifiers, &Modifiers::affectedItemsReminder)
        .As<ILevelRewardsModifiersAffectedItemsReminderWriter,
            ILevelRewardsModifiersAffectedItemsReminder>();
}

void RegisterLevelRewards(Container& c) {
    RegisterModifiers(c);

    using State = LevelRewardsPersistableState;
    using Config = LevelRewardsConfig;
    AddSection<Config>(c, "LevelRewards");
    AddSettings<State>(c, "levelRewards", Table::Private);
    c.AddClass<LevelRewardsContextDecisions>("LevelRewardsContextDecisions")
        .As<ILevelRewardsContextDecisions>();
    c.AddClass<LevelRewardsModel, IUserSettings, IUserSettingsGetter<State>>("LevelRewardsModel")
        .As<ILevelRewardsModel>();
    c.AddClass<LevelRewardCheats, Commands, ILevelRewardsModel, IConfigGetter<Config>>(
        "LevelRewardCheats");

    constexpr auto system = "LevelRewardsSystemBuilder";
    c.Add<LevelRewardsSystemBuilder, IMainProgressionModel, IConfigGetter<Config>,
          IGameItemsDistributor, ILevelAttemptsTracker, IVisualRewardFactory, ILevelSessionEvents,
          ILevelRewardsContextDecisions, ILevelRewardsModel, IUserSettings, IConsequenceRegistry>(
        system);
    c.Provides(system, &LevelRewardsSystemBuilder::levelRewardGetter).As<ILevelRewardGetter>();
    c.Provides(system, &LevelRewardsSystemBuilder::giver).As<ILastVisualRewardRegistry>();
    AddWonLevelSequence<LevelRewardsSequence, IRewardWidgetControllerFactory,
                        ILastVisualRewardRegistry, IGameItemAmountGetter>(c);
}

void RegisterLevelRewardsTag(Container& c) {
    c.AddClass<LevelRewardsVisualsServices, ILevelCompletedRewards, IDoubleRewardsIsActiveRightNow,
               ILevelRewardsModifiersCombinedMultiplierRegistry>("LevelRewardsVisualsServices")
        .As<LevelRewardsVisualsServices>();
    c.AddClass<LevelRewardsVisualsSystemComposer, LevelRewardsVisualsServices,
               IDoubleRewardsActivationEvents, IDoubleRewardsAffectedItemsVisualsBuilder>(
        "LevelRewardsVisualsSystemComposer");
}

void RegisterLevelRewardClasses() {
    RegisterComponent<LevelRewardsTag>("LevelRewardsTag");
    RegisterComponent<LevelRewardsTooltipWidget>("LevelRewardsTooltipWidget");
    RegisterComponent<LevelRewardWidget>("LevelRewardWidget");
    RegisterComponent<LevelRewardsContextSpawnDecisionMaker>(
        "LevelRewardsContextSpawnDecisionMaker");
}
