/*
 * Tells the container how to build the classes around the next level and under which interfaces to
 * offer them. The types after a class are its constructor's dependencies, in the order of the
 * parameters. Some classes offer no interface and do their work by registering themselves or
 * handling components. RegisterNextLevel runs the four groups and then adds the two composites and
 * their users. RegisterNextLevelClasses is separate, because it registers a component class and
 * needs no container.
 */
#include "AttemptComposites.h"
#include "DifficultyAdjustment.h"
#include "EndOfContentLevels.h"
#include "EndOfContentLevelsPersistence.h"
#include "EndlessStreamOfLevelsMovesAdjuster.h"
#include "IInjectNextMainLevel.h"
#include "MainLevels.h"
#include "MainProgressionAttachments.h"
#include "MainProgressionComponents.h"
#include "MainProgressionModel.h"
#include "NextAvailableLevel.h"
#include "NextLevelCommands.h"
#include "PlayFlowProgressionWriter.h"
#include "board/spawning/DynamicDifficultyAdjustmentSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "level/databases/LevelLoop.h"
#include "persistence/settings/SettingsSections.h"

static void RegisterMainProgression(Container& c) {
    using State = MainProgressionModel::PersistableState;
    // Names both the private section and its published part. Saved progress is stored under this
    // key, so a new name would leave it behind.
    constexpr auto key = "userProgression";
    // The state itself stays private. Other players get PublicData, so a field added to
    // PersistableState alone isn't published.
    AddSettings<State>(c, key, Table::Private).Publishes<MainProgressionModel::PublicData>(key);
    // Classes that just read the progress should ask for the first interface, and those that
    // change it for the writer.
    c.AddClass<MainProgressionModel, IUserSettings, IUserSettingsGetter<State>>(
         "MainProgressionModel")
        .As<IMainProgressionModel, IMainProgressionModelWriter>();
    c.AddClass<MainLevels, IMainProgressionModel, ILumoraMainLevelDatabaseGetter>("MainLevels")
        .As<IMainLevels>();
    // Offers no interface, because its constructor adds it to the registry, and wins reach it from
    // there.
    c.AddClass<PlayFlowProgressionWriter, IMainProgressionModelWriter,
               ILevelAttemptProgressionWriterRegistry>("MainProgressionSystem");

    c.AddClass<ComponentInjector<IInjectMainProgression, IMainProgressionModel>,
               IMainProgressionModel>("MainProgressionLifecycleHandler");
    // Also without an interface: it acts when a MainProgressionDisabler is created. The registered
    // name differs from the class name here.
    c.AddClass<MainProgressionDisablerController, IMainProgressionModel>(
        "LevelProgressionSystemBuilder");
    c.AddClass<MainProgressionSupportedGameItems>("MainProgressionSupportedGameItems")
        .As<IMainProgressionSupportedGameItems>();
    // Takes the writers directly, because a claim may lower the progress, which
    // PlayFlowProgressionWriter never does.
    c.AddClass<MainProgressionAttachmentListener, IMainProgressionModelWriter,
               IEndOfContentLevelsPersistenceWriter>("MainProgressionAttachmentListener")
        .As<IMainProgressionAttachmentListener>();
}

static void RegisterEndOfContentLevels(Container& c) {
    using State = EndOfContentLevelsPersistableState;
    // Nothing of this section is published, unlike the main progression.
    AddSettings<State>(c, "els", Table::Private);
    // Depends on the main progression, and EndOfContentLevels depends on both. The progression
    // model must therefore not ask for either of them, or the dependencies would form a circle.
    c.AddClass<EndOfContentLevelsPersistence, IUserSettings, IUserSettingsGetter<State>,
               IMainProgressionModel, ILumoraMainLevelDatabaseGetter, IApplicationLifeCycleEvents>(
         "EndOfContentLevelsPersistence")
        .As<IEndOfContentLevelsPersistenceReader, IEndOfContentLevelsPersistenceWriter>();
    c.AddClass<EndOfContentLevels, IMainProgressionModel, IEndOfContentLevelsPersistenceReader,
               IEndOfContentLevelsPersistenceWriter, ILumoraMainLevelDatabaseGetter,
               LevelWithoutTutorialMap, LevelAssetDatabaseLoopingIndexGetter>(
         "LumoraEndlessStreamOfLevelsSystemBuilder")
        .As<IEndOfContentLevels>();
    c.AddClass<ComponentInjector<IInjectNextMainLevel, IEndOfContentLevels, IMainProgressionModel>,
               IEndOfContentLevels, IMainProgressionModel>("NextMainLevelLifecycleHandler");
}

static void RegisterDifficultyAdjustment(Container& c) {
    using Config = DynamicDifficultyAdjustmentConfig;
    // The section has to be added for the IConfigGetter that the next class takes.
    AddSection<Config>(c, "DDA");
    c.AddClass<DynamicDifficultyAdjustmentDataIds, IConfigGetter<Config>>(
         "ClientDynamicDifficultyAdjustmentSystem")
        .As<IDynamicDifficultyAdjustmentDataIds>();
    c.AddClass<DynamicDifficultyAdjusmentPieceIds>("DynamicDifficultyAdjusmentPieceIds")
        .As<IDynamicDifficultyAdjusmentPieceIds>();
    // Fills the listener parameter of the system below, which can't be built without one.
    c.AddClass<MockedDynamicDifficultyAdjustmentListener>(
         "MockedDynamicDifficultyAdjustmentListener")
        .As<IDynamicDifficultyAdjustmentListener>();
    using System = DynamicDifficultyAdjustmentSystem;
    // Shared by the three calls below: Provides finds the system by this name, so they have to
    // agree.
    constexpr auto system = "DynamicDifficultyAdjustmentSystem";
    c.Add<System, IDynamicDifficultyAdjustmentDataIds, IDynamicDifficultyAdjusmentPieceIds,
          IDynamicDifficultyAdjustmentListener>(system);
    // The interfaces come from members of the system, not from the system itself, so its type
    // isn't offered under them.
    c.Provides(system, &System::facade).As<IDynamicDifficultyAdjustmentFacade>();
    c.Provides(system, &System::levelAttemptsReader).As<ILevelAttemptsReaderRegistry>();
    // Takes the registry that the line above provides from the system.
    c.AddClass<ClientLevelAttemptsTrackingHookupSystem, ILevelAttemptsTracker,
               ILevelAttemptsReaderRegistry>("ClientLevelAttemptsTrackingHookupSystem");
}

static void RegisterMovesAdjustment(Container& c) {
    // One class behind both interfaces, so that the adjusters added to the registry are the ones
    // that get summed up.
    c.AddClass<MovesAdjustment>("MovesAdjustmentSystem")
        .As<IMovesAdjustment, IMovesAdjustmentRegistry>();
    c.AddClass<LumoraEndlessStreamMovesAdjustmentSystem, IEndOfContentLevelsPersistenceReader,
               IMovesAdjustmentRegistry>("LumoraEndlessStreamMovesAdjustmentSystem");
}

void RegisterNextLevel(Container& c) {
    RegisterMainProgression(c);
    RegisterEndOfContentLevels(c);
    RegisterDifficultyAdjustment(c);
    RegisterMovesAdjustment(c);

    // Needs nothing itself, so fetchers can depend on its registry while users ask for the
    // fetcher, without a circle.
    c.AddClass<CompositeLevelInfoFetcher>("CompositeLevelInfoFetcher")
        .As<ILevelInfoFetcher, ILevelInfoFetcherRegistry>();
    // Works the same way for writers: PlayFlowProgressionWriter takes the registry from here.
    c.AddClass<CompositeLevelAttemptProgressionWriter>("CompositeLevelAttemptProgressionWriter")
        .As<ILevelAttemptProgressionWriter, ILevelAttemptProgressionWriterRegistry>();
    // Doesn't offer ILevelInfoFetcher, although it implements it: that interface belongs to the
    // composite, and this class joins it through the registry.
    c.AddClass<NextAvailableLevel, IMainProgressionModel, IEndOfContentLevels,
               ILumoraMainLevelDatabaseGetter, IEnoughStoryCurrencyReader,
               ILumoraEocTournamentState, IVideoMatchLevels, IVideoMatchLevelsAssets,
               IVideoMatchLevelsEvents, IEndOfContentLevelsPersistenceWriter, IMainFlowEvents,
               ILevelAssetDatabaseBundleLoader, ILevelInfoFetcherRegistry>(
         "LevelInfoFetchingSystem")
        .As<IAvailableLevelPlayingContext>();
    // Gets the composite fetcher, so Levels.Next prints what the composite returns rather than
    // asking NextAvailableLevel directly.
    c.AddClass<NextLevelCommands, Commands, ILevelInfoFetcher, IMainProgressionModelWriter,
               IEndOfContentLevelsPersistenceWriter, IEndOfContentLevels, LevelWithoutTutorialMap,
               IMinigameMainProgressionModel, IMinigamesModel>("NextLevelCommands");
}

void RegisterNextLevelClasses() {
    RegisterComponent<MainProgressionDisabler>("MainProgressionDisabler");
}
