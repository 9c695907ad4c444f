// Whoever adds a module writes its function beside its name. The functions are declared here and
// not included, which keeps this file quick to compile.
#include "Modules.h"

void RegisterAnalytics(Container&);
void RegisterAnalyticsCommands(Container&);
void RegisterAnalyticsEvents();
void RegisterApplicationLifeCycle(Container&);
void RegisterViewCommands(Container&);
void RegisterPlacements(Container&);
void RegisterBootPlayButton(Container&);
void RegisterBootFlow(Container&);
void RegisterBootViewActions();
void RegisterBootViewContent(Container&);
void RegisterCutsceneClasses();
void RegisterCutscenes(Container&);
void RegisterMainFlowClasses();
void RegisterAppUpdate(Container&);
void RegisterAudio(Container&);
void RegisterAudioFiles();
void RegisterRebootClasses();
void RegisterReboot(Container&);
void RegisterTransitionClasses();
void RegisterTransitions(Container&);
void RegisterQuitGameClasses();
void RegisterQuitGame(Container&);
void RegisterBackButtonClasses();
void RegisterBackButton(Container&);
void RegisterBasicEventDecorators(Container&);
void RegisterBoardClasses();
void RegisterBoardSounds(Container&);
void RegisterBootContentLoader(Container&);
void RegisterBootClasses();
void RegisterBootGlue(Container&);
void RegisterBuildSupport(Container&);
void RegisterBuildSupportFiles();
void RegisterCanvasViewClasses();
void RegisterCanvasViews(Container&);
void RegisterClientAnimationClasses();
void RegisterClientAnimations(Container&);
void RegisterConfiguration(Container&);
void RegisterConfigurationFiles();
void RegisterClientErrorForwarding(Container&);
void RegisterCrashCommands(Container&);
void RegisterCrashReporting(Container&);
void RegisterCrashService(Container&);
void RegisterDefaultCommands(Container&);
void RegisterDeviceCommands(Container&);
void RegisterFPSOverlay();
void RegisterFlows(Container&);
void RegisterGallery();
void RegisterGameboards(Container&);
void RegisterGameSessions(Container&);
void RegisterInstallId(Container&);
void RegisterInstallTime(Container&);
void RegisterInventoryEvents(Container&);
void RegisterLanguageFiles();
void RegisterLiveVersion(Container&);
void RegisterLoadingClasses();
void RegisterLocalization(Container&);
void RegisterMainFlow(Container&);
void RegisterMotion();
void RegisterObjectAnimations(Container&);
void RegisterPreferencesSaveWindow(Container&);
void RegisterReflection(Container&);
void RegisterQualitySettings(Container&);
void RegisterStandIns(Container&);
void RegisterStoreCommands(Container&);
void RegisterSystemContentLoader(Container&);
void RegisterSystemInfo(Container&);
void RegisterTimeTracking(Container&);
void RegisterPlayer(Container&);
void RegisterPlayerFiles();
void RegisterInventory(Container&);
void RegisterMainProgression(Container&);
void RegisterUserSettings(Container&);
void RegisterUserSettingsCommands(Container&);
void RegisterUserSettingsFiles();
void RegisterViewEffects();
void RegisterTextureDebugTools(Container&);
void RegisterToolkit();
void RegisterVisualBoardClasses();
void RegisterVisualBoards(Container&);
void RegisterLevelTesting(Container&);
void RegisterLevelTestingClasses();
void RegisterViewFramework(Container&);
void RegisterViewFrameworkClasses();

namespace {
// Modules subscribe, register and draw random numbers while they are built: this order is
// behaviour.
const std::vector<Module> resolveOrder = {
    {"AppleSynchronizationSystemBuilder"},
    {"GoogleSynchronizationSystemBuilder"},

    // Actions of cutscenes: all are known before any other module is built.
    {"ClientAnimationsSystemBuilder", RegisterClientAnimations, RegisterClientAnimationClasses},
    {"CameraActionsSystemBuilder"},
    {"CharacterActionsSystemBuilder"},
    {"CustomizationActionsSystemBuilder"},
    {"CutsceneActionsSystemBuilder"},
    {"LocationActionsSystemBuilder"},
    {"VideoActionsSystemBuilder"},
    {"DialogSystemBuilder"},
    {"CutsceneEffectSystem"},
    {"FocalPointSystemBuilder"},
    {"MoveableActionsSystemBuilder"},
    {"TransitionsSystemBuilder", RegisterTransitions, RegisterTransitionClasses},
    {"BlackBarsSystemBuilder"},
    {"SpinningSystemBuilder"},
    {"CustomizationAnimationsSystemBuilder"},
    {"LumoraRevealSystemBuilder"},
    {"LumoraStoryImagesSystemBuilder"},
    {"PlayablesSystem"},
    {"CharacterReactionsSystem"},
    {"CharacterCustomizationTransitionsSystem"},
    {"InteractiveCustomizationTransitionsSystem"},
    {"PropCustomizationTransitionsSystem"},
    {"ReflectionObjectsSystem"},
    {"LevelCutsceneSystem"},
    {"MinigamesActionSystem"},
    {"MinigamesLevelRequirementSystem"},
    {"MinigamesAnalyticsSystem"},
    {"MinigamesRewardSystem"},
    {"MinigamesMainProgressionSystem"},
    {"MinigamesUISystem"},
    {"StoryTextMessagesSystem"},
    {"PlayLevelActionsSystemComposer"},
    {"InventoryActionsSystem"},

    {"TripleMatchSystem"},
    {"PullThePinsSystem"},

    // From here on, changed preferences wait up to 10 seconds to be written.
    {"PreferencesSaveWindow", RegisterPreferencesSaveWindow},

    {"InstallIdSystemBuilder", RegisterInstallId},
    {"ClientAnalyticsSystem"},
    {"VigiloSystemBuilder", RegisterCrashReporting},
    {"VigiloPerformanceLoggingSystem"},
    {"ClientErrorEventForVigiloSystemComposer", RegisterClientErrorForwarding},
    {"CrashesClientSystemComposer", RegisterCrashService},
    {"DeepLinkingSystemBuilder"},
    {"DownloadRulesSystem"},
    {"ConsequencesSystem"},
    {"CharacterWidgetHandler"},
    {"RefillViewLifeCycleHandler"},
    {"LumoraOverlaySystemComposer"},
    {"LumoraStoryViewsSystemBuilder"},
    {"LocalizationSystemBuilder", RegisterLocalization, RegisterLanguageFiles},
    {"LiveProfilingSystemBuilder"},
    {"PersonalDataSystemBuilder"},
    {"LumoraLightmappingSystemBuilder"},
    {"LumoraMaterialsSystemBuilder"},
    {"CloudSynchronizationController"},
    {"ClientExternalAnalytics"},
    {"LevelProgressionSystemBuilder"},
    {"ClientReflectionSystemBuilder"},
    {"ClientSettingsSystemBuilder"},
    {"IAPPurchasingSystemBuilder"},
    {"CoinPurchasingSystemBuilder"},
    {"ClientShopSystemBuilder"},
    {"StoryProgressionAnalyticsSystemComposer"},
    {"MirrorSystemBuilder"},
    {"QualitySettingsSystemBuilder", RegisterQualitySettings},
    {"QuilltermProSystemBuilder"},
    {"RuntimeConsoleSystemBuilder", RegisterReflection},
    {"AnalyticsCommands", RegisterAnalyticsCommands},
    {"BoardCommands", RegisterGameboards, RegisterBoardClasses},
    {"ViewCommands", RegisterViewCommands},
    {"LevelTestingSystem", RegisterLevelTesting, RegisterLevelTestingClasses},
    {"DeviceCommands", RegisterDeviceCommands},
    {"CrashCommands", RegisterCrashCommands},
    {"StoreCommands", RegisterStoreCommands},
    {"UserSettingsCommands", RegisterUserSettingsCommands, RegisterUserSettingsFiles},
    {"PlayerCommands"},
    {"TextureDatabasesSystemBuilder"},
    {"TaskCheatingSystemBuilder"},
    {"PauseBlurSystemBuilder"},
    {"PuzzleCoreCommonAnalyticsSystemBuilder", RegisterBasicEventDecorators},
    {"LumoraCharacterLightingSystemBuilder"},
    {"LumoraMainLevelsSystemBuilder"},
    {"CamerasSystemBuilder"},
    {"BootStrappingSystem", RegisterBootContentLoader, RegisterLoadingClasses},
    {"AppUpdateSystem", RegisterAppUpdate},
    {"RebootSystem", RegisterReboot, RegisterRebootClasses},
    {"RewardsSystemComposer"},
    {"TaskRewardsSystemBuilder"},
    {"ClientInventorySystemBuilder"},
    {"InventoryServiceBasicEventDecorator", RegisterInventoryEvents},
    {"CutsceneWidgetsSystemBuilder"},
    {"CloudConfigurationSystemBuilder"},
    {"UserSupportSystemBuilder"},
    {"SupportedAttachmentsSystem"},
    {"UserSupportIntegrationBuilder"},
    {"CharacterAnimationPreloadingSystem"},
    {"AutomaticAssetBundlesPrerequisitesComposer"},
    {"FeatureAssetsPrerequisitesComposer"},
    {"PrerequisitesSystemComposer"},
    {"LevelAssetDatabasesClientSystem"},
    {"AttribraSystemBuilder"},
    {"AccessoriesSystemBuilder"},
    {"FabricsSystemBuilder"},
    {"MysteryBoxSystem"},
    {"PlacementForZenthraSystemUIBuilder"},
    {"LevelCompletedRewardsFinder"},
    {"CustomizationRewardsSystemBuilder"},
    {"RewardCheatsSystemBuilder"},
    {"FabricPropSystemBuilder"},
    {"MainProgressionLifecycleHandler"},
    {"ClientProfileSystemBuilder", RegisterPlayer, RegisterPlayerFiles},
    {"TeamSystemBuilder"},
    {"TeamsBaseViewsSystemBuilder"},
    {"TeamBannersSystemBuilder"},
    {"TeamLivesSystemBuilder"},
    {"TeamInboxSystemBuilder"},
    {"TeamsPlacementSystemBuilder"},
    {"TeamCollectionSystem"},
    {"TeamCollectionClientSystem"},
    {"PeriodicInboxStateSynchronizer"},
    {"PeriodicChatSynchronizer"},
    {"LivesSystem"},
    {"AssetBundleGroupSystem"},
    {"CharacterWidgetsSystemBuilder"},
    {"HapticFeedbackSettingsSystem"},
    {"HapticFeedbackSystem"},
    {"BuzzletPluginSystem"},
    {"AdsSystemComposer"},
    {"AdsCommonSystemComposer"},

    // The session of a level.
    {"LevelAbstractionsSystem"},
    {"ClientDynamicDifficultyAdjustmentSystem"},
    {"DynamicDifficultyAdjustmentSystem"},
    {"LevelTransitionsSystem"},
    {"LevelAttemptFlowSystem"},
    {"LevelSessionRunnerSystem"},
    {"LevelEventsSystem"},
    {"MainLevelsEventDecorator"},
    {"LevelRewardsSystemBuilder"},
    {"ClientLevelAttemptsTrackingHookupSystem"},
    {"ClientAdsSystem"},
    {"RewardedAdsSystem"},
    {"RewardedAdsViewsSystem"},
    {"VideoMatchLevelsSystem"},
    {"NightmaresSystem"},
    {"MainContinueFlowSystem"},
    {"MainFailedLevelFlowSystem"},
    {"MainProgressionSystem"},
    {"MainPrePlaySystem"},
    {"HealthConsumerSystem"},
    {"LevelInfoFetchingSystem"},
    {"LevelContextSystem"},
    {"LevelCompletedSystemBuilder"},

    {"ViewTutorialConditionsSystem"},
    {"ViewTutorialClientImplementationsSystem"},
    {"ViewTutorialsSystemComposer"},
    {"TutorialBlockerPlacementRunnable"},
    {"LumoraAudioSystem", RegisterAudio, RegisterAudioFiles},
    {"ButtonSounds"},
    {"BoardSounds", RegisterBoardSounds},
    {"TextureDebugToolsSystem", RegisterTextureDebugTools, RegisterFPSOverlay},
    {"CustomizationItemRewardsSystemBuilder"},
    {"UserSettingsBackupSystemBuilder"},
    {"LivesManagerSystemComposer"},
    {"ClientLocalNotificationsSystem"},
    {"MakeupsSystemBuilder"},
    {"NotesSystem"},
    {"HairColourSystem"},
    {"LinkedCustomizableSystemBuilder"},
    {"LumoraEocTournamentSystem"},
    {"SpecialOffersSystemComposer"},
    {"LifesConsequenceSystem"},
    {"FirstTimeUserExperienceAnalyticsSystem"},
    {"LumoraCollectionEventsSystem"},
    {"RewardsPresentsSystem"},
    {"EndOfContentNotificationSystemBuilder"},
    {"AskForNotificationSystemBuilder"},
    {"AskForNotificationNoLivesSystem"},
    {"PlayerConsentClientSystem"},
    {"EndOfContentSystem"},
    {"LumoraChallenge.Minigames.MinigamesSystem"},
    {"UICommandsSystem"},
    {"EpisodeFlowsSystem"},
    {"LumoraCoreSystemBuilder"},
    {"AgeInfoManagerSystemBuilder"},
    {"LoginSystem"},
    {"ThemedFeatureAssetsSystemComposer"},
    {"SeasonPassSystemComposer"},
    {"SeasonPassClientSystemComposer"},
    {"DefaultCommandHandlers", RegisterDefaultCommands},
    {"ClientTargetingParametersSystem"},
    {"AbTestSystemBuilder"},
    {"MedvaneMediationSystemBuilder"},
    {"MedvaneProviderSystemComposer"},
    {"MedvanePersonalizedAdsSystemComposer"},
    {"UserMessagingPlatformSystemComposer"},

    // The toolkit's views.
    {"KorvaneUISystemBuilder", RegisterCanvasViews, RegisterCanvasViewClasses},
    {"ZenthraUISystemBuilder"},

    {"LumoraChallenge.Account.AccountSystem"},
    {"SpecificExternalAnalyticsSystem"},
    {"HapticFeedbackWidgetsSystem"},
    {"BackButtonSystem", RegisterBackButton, RegisterBackButtonClasses},
    {"QuitGameSystem", RegisterQuitGame, RegisterQuitGameClasses},
    {"PrerequisitesSystemBuilder"},
    {"UrlCachingSystemBuilder"},
    {"AskForReviewSystemBuilder"},
    {"ForegroundTriggeringSystem"},
    {"MysteryBoxRewardIconsSystem"},
    {"ClientAnalyticsInventorySystemComposer"},
    {"SpecialOffersPrerequisitesSystemComposer"},
    {"SpecialOffersCommonClientSystemComposer"},
    {"SpecialOffersButtonsSystemComposer"},
    {"FeatureActivationSystem"},
    {"LevelRushClientIntegrationsSystem"},
    {"LevelRushSystem"},
    {"LevelRushClientSystem"},
    {"FindHiddenItemsSystem"},
    {"FindHiddenItemsClientSystem"},
    {"LevelRewardsModifiersSystemComposer"},
    {"DoubleRewardsSystemComposer"},
    {"DoubleRewardsClientSystemComposer"},
    {"LevelRewardsVisualsSystemComposer"},
    {"TaskProgressionRewardsSystemComposer"},
    {"EndlessOfferClientImplementationSystem"},
    {"EndlessOfferSystemComposer"},
    {"EndlessOfferClientSystemComposer"},
    {"SuperMagicSystem"},
    {"SuperMagicClientSystem"},
    {"BattleRoyaleSystem"},
    {"FloorIsLavaClientSystem"},
    {"SpecialEpisodesSystem"},
    {"SpecialEpisodesClientSystem"},
    {"RandomNamesSystem"},
    {"TimeLimitedTournamentSystem"},
    {"MagicTournamentSystem"},
    {"MovesAdjustmentSystem"},
    {"MovesAdjustmentAnalyticsSystem"},
    {"LumoraEndlessStreamMovesAdjustmentSystem"},
    {"LumoraEndlessStreamOfLevelsSystemBuilder"},
    {"ExternalSurveysPreparationClientComposer"},
    {"ExternalSurveysSystemComposer"},
    {"ExternalSurveysClientFlowSystemComposer"},
    {"PiecesInfoClientSystem"},
    {"PiecesInfoSystem"},
    {"StoryMapSystem"},
    {"EmailSubscriptionSystem"},
    {"OutOfLivesAdsSystemComposer"},
    {"AftermathAdsSystemComposer"},
    {"EngagementRewardsFlowSystemBuilder"},
    {"EngagementRewardsClientSystem"},
    {"CanvasElementsSystem"},
    {"MasterMindClientSystemComposer"},
    {"MasterMindClientDebugSystem"},
    {"PieceProgressionSystem"},
    {"QuickRefillSystem"},
    {"RewardFlowRewardedVideosSystemComposer"},
    {"FrameRateManagementSystemComposer"},
    {"FrameRateManagementClientSystemComposer"},
    {"StatefulParametersSystemComposer"},
    {"BackStageSystem"},
    {"GameBoardPreWarmSystemComposer"},
    {"TeamsClientSystemBuilder"},
};

const std::vector<Module> onDemand = {
    {"KorvaneAnalyticsSystemBuilder", RegisterAnalytics, RegisterAnalyticsEvents},
    {"ApplicationLifeCycleSystemBuilder", RegisterApplicationLifeCycle},
    {"BuildSupportSystemBuilder", RegisterBuildSupport, RegisterBuildSupportFiles},
    {"SystemInfoHelperSystemBuilder", RegisterSystemInfo},
    {"TimeTrackingSystemBuilder", RegisterTimeTracking},
    {"InstallTimeTrackingSystemBuilder", RegisterInstallTime},
    {"UserSettingsSystemBuilder", RegisterUserSettings},
    {"UserSettingsInitializationSystemBuilder"},
    {"PublicDataProvider"},
    {"ProfileProgressProvider"},
    {"ClientProfileAvatarsSystemBuilder"},
    {"BackupRestorer"},
    {"UserSettingsBackupSummaryProvider"},
    {"UserSettingsBackupClientSystem"},
    {"UserNotificationImplementationsSystem"},
    {"LogoutNotification"},
    {"InventorySystemBuilder", RegisterInventory},
    {"InventoryManager"},
    {"MainProgressionModel", RegisterMainProgression},
    {"MainLevels"},
    {"ConfigurationSystemBuilder", RegisterConfiguration, RegisterConfigurationFiles},
    {"SystemContentLoaderSystemComposer", RegisterSystemContentLoader},
    {"BackgroundTaskControl"},
    {"FlowStackSystemBuilder", RegisterFlows, RegisterToolkit},
    {"FullScreenSystemBuilder", nullptr, RegisterViewEffects},
    {"SceneObjectAnimationsSystemBuilder", RegisterObjectAnimations, RegisterMotion},
    {"ViewFrameworkSystemBuilder", RegisterViewFramework, RegisterViewFrameworkClasses},
    {"RebootEvents", RegisterBootGlue, RegisterBootClasses},
    {"AnalyticsContextProvider"},
    {"FeatureManagerSyncPointsSystemBuilder"},
    {"MainFlowSystemBuilder", RegisterMainFlow, RegisterMainFlowClasses},
    {"BootFlowSystem", RegisterBootFlow, RegisterGallery},
    {"BootSystemBuilder", RegisterBootViewContent, RegisterBootViewActions},
    {"CutsceneLoader", RegisterCutscenes, RegisterCutsceneClasses},
    {"ActionLogicRegistry"},
    {"LoadingPerformanceAnalytics"},
    {"BootPlayButtonControl", RegisterBootPlayButton},
    {"PlacementRunnableRegistry", RegisterPlacements},
    {"VisualGameboards", RegisterVisualBoards, RegisterVisualBoardClasses},
    {"LiveVersionManagerSystemBuilder", RegisterLiveVersion},
    {"GameSessionManagerProviderSystemBuilder", RegisterGameSessions},
};

const std::vector<Module> standIns = {
    {"NoCharacters", RegisterStandIns},
    {"NoLocations"},
    {"LoggedStoreLauncher"},
    {"NoEpisodes"},
    {"NoGeneratedContent"},
    {"NoTier"},
    {"MockAssetBundles"},
};
}  // namespace

const ModuleList gameModules = {resolveOrder, onDemand, standIns};
