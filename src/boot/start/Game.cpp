#include "Game.h"

#include "BootContentLoader.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "boot/loading/SystemsResolvedEvent.h"
#include "boot/restart/RebootEvents.h"
#include "cloud/content/SystemContentLoader.h"
#include "engine/files/roots.h"
#include "engine/host/facts.h"
#include "engine/host/host.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "foundation/flows/full_screen_commands.h"
#include "foundation/random/random.h"
#include "foundation/text/format.h"
#include "persistence/device/HostDevice.h"
#include "story/cutscenes/FullScreenInstantTransition.h"
#include "ui/toolkit/languages/LocalizationSystem.h"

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
    : host_(host), constants_(constants), storedState_(host, constants) {}

void Game::Start() {
    host_.targetFrameRate = 60;
    FiberCtrl::Pool().Run(Boot());
}

// What constructors get where nobody offers a thing, or where it shall be another one.
void Game::ConfigureDI(DIConfiguration& di) {
    di.ForAll().WhenInjecting<IDIInstanceLocator>().UseObject(container_.InstanceLocator());
    di.ForAll().WhenInjecting<IActivityEvents>().UseObject(
        std::make_shared<HostActivityEvents>(host_));
    di.ForAll().WhenInjecting<ISystemInfo>().UseObject(std::make_shared<HostSystemInfo>());
    di.ForAll().WhenInjecting<Commands>().UseObject(host_.CommandTable());
    di.ForAll().WhenInjecting<IConstantsProvider>().UseObject(constants_);
    di.ForAll().WhenInjecting<LanguageSource>().UseObject(ShippedTexts());
    di.For("SystemContentLoaderSystemComposer")
        .WhenInjecting<ISystemContentLoaderConfiguration>()
        .UseObject(std::make_shared<SystemContentLoaderConfiguration>());
    di.ForAll().WhenInjecting<IRandom>().UseObject(std::make_shared<VellumRandom>());
    di.For("FullScreenSystemBuilder")
        .WhenInjecting<IFullScreenTransition>()
        .UseObject(std::make_shared<FullScreenInstantTransition>());
}

Routine Game::Boot() {
    const CompositionReport report =
        Compose(container_, gameModules, [this](DIConfiguration& di) { ConfigureDI(di); });
    AddCommands();
    const IDIInstanceLocator& services = container_.InstanceLocator();
    services.Get<IAnalytics>().LogEvent(
        SystemsResolvedEvent(ShortConstructionTimes(report.Times())));
    co_yield services.Get<BootContentLoader>().LoadWithProgressBar();
    services.Get<IApplicationLifeCycleEvents>().BootWasCompleted();
    host_.MainScreenStands();
}

void Game::AddCommands() {
    Commands& commands = host_.CommandTable();
    const IDIInstanceLocator& services = container_.InstanceLocator();
    AddFullScreenCommands(commands, services.Get<IFullScreenManager>());
    commands.Add("Composition.Report",
                 "The modules in building order, the missing ones, those never built",
                 [this] { PrintLine(ReportOn(container_, gameModules).Text()); });
    commands.Add("Composition.Restart", "Begins the game anew",
                 [&events = services.Get<RebootEvents>()] { events.InvokeReboot(); });
}
