#include "Game.h"

#include "BootContentLoader.h"
#include "BootstrapCommand.h"
#include "Modules.h"
#include "analytics/events/IAnalytics.h"
#include "analytics/pipeline/KorvaneAnalytics.h"
#include "board/game/SwapTutorialSystem.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "boot/loading/BootPlayButtonControl.h"
#include "boot/loading/SystemsResolvedEvent.h"
#include "boot/restart/RebootEvents.h"
#include "cloud/client/KorvaneRequest.h"
#include "cloud/content/SystemContentLoader.h"
#include "diagnostics/crash/CrashAttachmentsUploading.h"
#include "diagnostics/crash/CrashReporting.h"
#include "diagnostics/tools/FPSOverlay.h"
#include "diagnostics/tools/LogMemory.h"
#include "engine/assets/type_and_name_list.h"
#include "engine/files/roots.h"
#include "engine/host/facts.h"
#include "engine/host/host.h"
#include "engine/host/link_scheme.h"
#include "engine/node/templates.h"
#include "engine/panels/panels.h"
#include "engine/text/typesetter.h"
#include "engine/web/game_service.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/flows/full_screen_commands.h"
#include "foundation/flows/full_screen_instant_transition.h"
#include "foundation/flows/running_work.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/random/random.h"
#include "foundation/random/random_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "foundation/types/type_commands.h"
#include "liveops/features/FeatureCommands.h"
#include "liveops/placements/QuestionTurn.h"
#include "persistence/device/ActivityManager.h"
#include "persistence/device/HostDevice.h"
#include "story/devtools/StageCommands.h"
#include "story/tasks/flow/IStoryBeginning.h"
#include "ui/languages/L.h"
#include "ui/languages/LanguageCode.h"
#include "ui/languages/LanguageCommands.h"
#include "ui/languages/LocalizationSystem.h"
#include "ui/toolkit/ToolkitCommands.h"
#include "ui/toolkit/widgets/ToolkitTestCommands.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/IViewStackEvents.h"

namespace {
std::shared_ptr<LanguageSource> ShippedTexts() {
    const SystemLanguage language = SystemLanguageOf(hostFacts.language, hostFacts.country);
    return std::make_shared<LanguageSource>(
        DetectLanguage(language, hostFacts.country), [](std::string_view name) {
            return FileSystem::ReadAllText(
                       Format("{0}/Languages/{1}.json", fileRoots.content, name))
                .value_or("");
        });
}
}  // namespace

Game::Game(Host& host, IConstantsProvider& constants)
    : BootBaseBasic(host),
      constants_(constants),
      serviceClient_(host, Constant("SHARED_GAME_SECRET")),
      logMemory_(std::make_shared<LogMemory>()),
      storedState_(host, constants) {
    Logger::Shared().AddTransport(logMemory_);
    RandomHelper::NamePool(FileSystem::ReadAllText(fileRoots.content + "/names.txt").value_or(""));
}

Game::~Game() { Logger::Shared().RemoveTransport(*logMemory_); }

std::string Game::Constant(std::string_view name) const {
    return constants_.GetConstantValue(name).value_or("");
}

void Game::InitializeCrashReporter() {
    crashReporting_ = std::make_unique<CrashReporting>(
        host_,
        PlatformAlertViewText{
            [] { return L::Get("Unexpected Error"); },
            [](const std::string& failure) {
                if (Host::IsDamageError(failure))
                    return L::Get(
                        "Parts of the game are damaged. Start it again. If that doesn't help, "
                        "install it again: you'll keep your progress.");
                return L::Get(
                    "Unfortunately an unexpected error occurred. The developers have been notified "
                    "of the error. The game will now quit.");
            },
            [] { return L::Get("Ok"); }},
        Format("{0}{1}/crash-attachments/production/", Constant("LIVE_OPERATIONS_URL"),
               Constant("GAME_ID")));
}

// Bindings for what no module offers, and for what must be replaced.
void Game::ConfigureDI(DIConfiguration& di) {
    di.ForAll().WhenInjecting<IDIInstanceLocator>().UseObject(container_.InstanceLocator());
    di.ForAll().WhenInjecting<IActivityEvents>().UseObject(
        std::make_shared<HostActivityEvents>(host_));
    di.ForAll().WhenInjecting<Commands>().UseObject(host_.GetCommands());
    di.ForAll().WhenInjecting<IConstantsProvider>().UseObject(constants_);
    if (host_.IsUnattended()) {
        di.ForAll().WhenInjecting<IBootPlayButtonControl>().UseObject(
            std::make_shared<DisabledPlayButton>());
        di.ForAll().WhenInjecting<IStoryBeginning>().UseObject(
            std::make_shared<SkippedStoryBeginning>());
    }
    di.ForAll().WhenInjecting<LanguageSource>().UseObject(ShippedTexts());
    di.For("SystemContentLoaderSystemComposer")
        .WhenInjecting<ISystemContentLoaderConfiguration>()
        .UseObject(std::make_shared<SystemContentLoaderConfiguration>());
    di.For("VigiloSystemBuilder").WhenInjecting<CrashReporting>().UseObject(*crashReporting_);
    // These are built long before VigiloSystemBuilder, which offers the reporter to all others.
    for (const char* const early : {"ConfigurationSystemBuilder", "AutogenerationSystemBuilder"})
        di.For(early).WhenInjecting<ICrashReporter>().UseObject(*crashReporting_);
    di.For("VigiloSystemBuilder")
        .WhenInjecting<VigiloInitializationData>()
        .UseObject(std::make_shared<VigiloInitializationData>(Constant("GAME_ID"),
                                                              Constant("CRASH_ATTACHMENTS_URL"),
                                                              Constant("HMAC_SIGNATURE_SECRET")));
    di.ForAll().WhenInjecting<IRandom>().UseObject(std::make_shared<SeededRandom>(host_.Seed()));
    di.For("FullScreenSystemBuilder")
        .WhenInjecting<IFullScreenTransition>()
        .UseObject(std::make_shared<FullScreenInstantTransition>());
}

Routine Game::Boot() {
    RegisterRooms(container_);
    serviceClient_.Start();
    const double start = RealTime();
    ConfigureDI(container_.Configuration());
    Compose(container_, buildingOrder);
    gameService.language = NameOf(L::CurrentLanguageCode());
    if (Typesetter* const typesetter = Typesetter::Current())
        typesetter->SetLanguage(gameService.language);
    for (std::string link; !(link = host_.TakeLink()).empty();)
        ActivityManager::Message("onOpenUrl", link);
    secondsToResolve_ = RealTime() - start;
    AddCommands();
    AddPanels();
    const IDIInstanceLocator& services = container_.InstanceLocator();
    loadingBackground_.emplace(services.Get<IViewStack>(), services.Get<IViewStackEvents>());
    services.Get<IAnalytics>().LogEvent(SystemsResolvedEvent(
        ShortConstructionTimes(ConstructionTimes(container_.Resolver().Products()))));
    FPSOverlay::showActiveDownloads = true;
    co_yield services.Get<BootContentLoader>().LoadWithProgressBar();
}

void Game::BootCompleted() {
    LiveProfilerHooks::RecordSampleWithManualTiming("systemsResolved", "", "",
                                                    std::int64_t(secondsToResolve_ * 1000));
    container_.InstanceLocator().Get<IApplicationLifeCycleEvents>().BootWasCompleted();
    host_.StartCommands();
    if (host_.HasPlayer())
        RegisterLinkScheme("The Harbour Tailor", Constant("GAME_URL_SCHEME"), host_.StartCommand());
}

void Game::AddPanels() {
    Commands& commands = host_.GetCommands();
    commands.Add("Panel.Open", "Shows the developer panels, with this one open",
                 {{"panel", Panels::Names}}, [&commands](std::string name) {
                     if (!Panels::Open(name)) commands.Fail("There is no panel \"" + name + "\"");
                 });
    logPanel_ = Panels::Add("Log", [this] {
        Panels::Text(Format("{0} ms a frame", int(frameClock.unscaledStep * 1000)));
        for (const std::string& line : logMemory_->Lines()) Panels::Text(line);
    });
}

void Game::AddCommands() {
    SwapTutorialSystem::globalEnabled = !host_.IsUnattended();  // they'd block most commands
    QuestionTurn::areAutomatic = !host_.IsUnattended();
    Commands& commands = host_.GetCommands();
    const IDIInstanceLocator& services = container_.InstanceLocator();
    serviceClient_.AddCommands(
        services.Get<IKorvaneRequest>(),
        [&analytics = services.Get<KorvaneAnalytics>()] { return analytics.IsSending(); },
        [&features = services.Get<FeatureCommands>()](const auto& action, auto words) {
            return features.OnServiceAction(action, words);
        });
    AddLanguageCommands(commands);
    AddToolkitCommands(commands);
    AddToolkitTestCommands(commands);
    AddTypeCommands(commands);
    AddBootstrapCommand(commands);
    AddFullScreenCommands(commands, services.Get<IFullScreenManager>());
    commands.Add("Log.Latest", "Prints the latest lines of the log", [this] {
        for (const std::string& line : logMemory_->Lines()) PrintLine(line);
    });
    commands.Add("Composition.Report",
                 "Prints the modules in the order in which they were built, then those that are "
                 "missing or were never built",
                 [this] { PrintLine(ReportOn(container_, buildingOrder).Text()); });
    commands.Add("Assets.Types",
                 "Prints the classes and interfaces as which a template can be created",
                 {{"template"}}, [&commands](std::string path) {
                     try {
                         const Node* const asset = Templates::Current().FindOriginal(path);
                         if (!asset) return commands.Fail("There is no template \"" + path + "\"");
                         for (const std::string& name : TypeAndNameList(*asset).DisplayNames)
                             PrintLine(name);
                     } catch (const TemplateError& error) {
                         const std::string faults = error.what();
                         commands.Fail(faults.substr(0, faults.find('\n')));
                     }
                 });
    commands.Add("Restart", "Restarts the game, or asks the player to do it",
                 [&events = services.Get<RebootEvents>()] { events.InvokeRebootRequest(); });
    host_.pendingWork = RunningWork::First;
    host_.commandNeedsNoWait = [&scene = services.Get<StageCommands>()](std::string_view command) {
        return scene.RunsWithoutWaiting(command);
    };
}
