/*
 * Wires double rewards into the container and the debug console. RegisterDoubleRewards adds the
 * rules first, then the visuals, the widget handlers and two classes that are reached through
 * interfaces. The members of a single DoubleRewardsSystemComposer are handed out as interfaces, so
 * whoever asks for them shares the same timer and activation. RegisterDoubleRewardsClasses stands
 * apart, because it registers component classes by name and needs no container.
 */
#include "DoubleRewards.h"
#include "DoubleRewardsVisuals.h"
#include "DoubleRewardsWidgets.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

namespace {
// Has no members: its constructor does all the work. The commands capture references, so the
// activation, the timer and the registry must live as long as the commands can be run.
struct DoubleRewardsConsoleCommands {
    DoubleRewardsConsoleCommands(Commands& commands, IDoubleRewardsActivation& activation,
                                 ExpirableTimer& timer,
                                 ILevelRewardsModifiersCombinedMultiplierRegistry& multipliers) {
        // 900 seconds are added to what is left, so with 300 seconds left, the command leads to
        // 1200.
        commands.Add("DoubleRewards.Activate", "Adds 15 minutes of double rewards",
                     [&activation] { activation.Activate(900); });
        // Goes straight to the timer and replaces the time that's left, where Activate adds to it.
        commands.Add("DoubleRewards.SetSecondsLeft",
                     "Sets how many seconds of double rewards are left", {{"seconds"}},
                     [&timer](int secondsLeft) { timer.SetTimeLeftInSeconds(secondsLeft); });
        commands.Add("DoubleRewards.Print",
                     "Prints how long double rewards still last, and the factors for what events "
                     "collect: now, and in the current attempt",
                     [&timer, &multipliers] {
                         // Fetched when the command runs, so it prints the factors of that moment
                         // and not those from registration.
                         const auto& factor = multipliers.Get();
                         PrintLine(Format("left {0}", timer.TimeLeftInSeconds()));
                         PrintLine(Format("factor {0} {1}", factor.MultiplierRightNow(),
                                          factor.MultiplierInCurrentAttempt()));
                     });
    }
};
}  // namespace

static void RegisterRules(Container& c) {
    using System = DoubleRewardsSystemComposer;
    // This name ties the Provides calls below to the composer that Add registers.
    constexpr auto system = "DoubleRewardsSystemComposer";
    c.Add<System, ITimeTracker, IGameItemConsumerRegistry, IGameItemInfoProviderRegistry,
          ILevelSessionEvents, ILevelRewardsModifiersDifficultyMultiplierProvider,
          ILevelRewardsModifiersCombinedMultiplierRegistry>(system);
    c.Provides(system, &System::expirableTimer).As<IExpirableTimerReader>();
    // One object stands behind these three interfaces, so the events and IsActiveRightNow come
    // from the same source.
    c.Provides(system, &System::activation)
        .As<IDoubleRewardsActivation, IDoubleRewardsActivationEvents,
            IDoubleRewardsIsActiveRightNow>();
    c.Provides(system, &System::level).As<IDoubleRewardsIsActiveInCurrentSession>();
    // The types after the first match the constructor's parameters in order. ExpirableTimer is the
    // concrete class here, because IExpirableTimerReader has no way to set the time.
    c.AddClass<DoubleRewardsConsoleCommands, Commands, IDoubleRewardsActivation, ExpirableTimer,
               ILevelRewardsModifiersCombinedMultiplierRegistry>("DoubleRewardsConsoleCommands");
}

void RegisterDoubleRewards(Container& c) {
    RegisterRules(c);
    c.AddClass<DoubleRewardsItemVisuals, IGameItemVisualsFactoryRegistry,
               IRewardIconAmountTextProviderRegistry, IAmountToSpawnModifierRegistry>(
        "DoubleRewardsItemVisuals");
    c.AddClass<DoubleRewardsWidgetHandler, IDoubleRewardsActivationEvents,
               IDoubleRewardsIsActiveRightNow>("DoubleRewardsWidgetHandler");
    c.AddClass<DoubleRewardsTimerWidgetHandler, IExpirableTimerReader>(
        "DoubleRewardsTimerWidgetHandler");
    c.AddClass<MainRewardsMergedRewardsHandlerForDoubleRewards,
               ILevelRewardsModifiersAffectedItemsReminder,
               ILevelRewardsModifiersMultiplierForCurrentAttempt,
               ILevelRewardsModifiersDifficultyMultiplierProvider>(
         "MainRewardsMergedRewardsHandlerForDoubleRewards")
        .As<IMainRewardsMergedRewardsHandler>();
    c.AddClass<DoubleRewardsAffectedItemsVisualsBuilder, IGameItemVisualsFactory,
               ILevelRewardsModifiersAffectedItemsMainProvider,
               ILevelRewardsModifiersCombinedMultiplierRegistry>(
         "DoubleRewardsAffectedItemsVisualsBuilder")
        .As<IDoubleRewardsAffectedItemsVisualsBuilder>();
}

void RegisterDoubleRewardsClasses() {
    RegisterComponent<DoubleRewardsTimerWidget>("DoubleRewardsTimerWidget");
    RegisterComponent<DoubleRewardsWidget>("DoubleRewardsWidget");
}
