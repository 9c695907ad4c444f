#include "host.h"

#include "engine/canvas/look.h"
#include "engine/canvas/pointer_dispatcher.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/graphics_facts.h"
#include "engine/files/archive.h"
#include "engine/files/own_file.h"
#include "engine/files/preferences.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/input/input.h"
#include "engine/node/content_check.h"
#include "engine/node/guard.h"
#include "engine/node/node_tree.h"
#include "engine/notices/start_detached.h"
#include "engine/physics/decorative_world.h"
#include "engine/sound/mixer.h"
#include "engine/text/typesetter.h"
#include "engine/video/film_player.h"
#include "engine/web/game_service.h"
#include "engine/web/web_request.h"
#include "foundation/collections/contains.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/log/frame_stages.h"
#include "foundation/log/log.h"
#include "foundation/random/random.h"
#include "foundation/text/errors.h"
#include "foundation/threads/awaited_work.h"
#include "foundation/threads/main_thread.h"
#include "foundation/threads/workers.h"
#include "foundation/time/calendar_clock.h"
#include "foundation/time/clock.h"
#include "frame_pace.h"
#include "frame_rate.h"
#include "frame_strip.h"
#include "input_commands.h"
#include "link_inbox.h"
#include "options.h"
#include "platform.h"
#include "register.h"
#include "screen.h"
#include "shown_template.h"

#include <SDL.h>
#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <thread>

namespace {
constexpr LogCategory hostLog{"Host"};
constexpr double secondsBetweenFacts = 10, secondsBetweenLinks = 0.25;

Host* currentHost = nullptr;

// The first signal makes the program quit. A second one of the same kind ends it at once.
void ListenToSignals() {
    MainThread::shouldQuit = false;
    struct sigaction action{};
    action.sa_handler = [](int) { MainThread::shouldQuit = true; };
    action.sa_flags = int(SA_RESETHAND) | SA_RESTART;
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaction(signal, &action, nullptr);
    std::signal(SIGXFSZ, SIG_IGN);  // a file that can't grow is then an error, like a full disk
}

// Listing the commands doesn't need the player's folder, which may be in use.
bool NeedsPlayer(const Options& options) {
    return !options.listCommands || !options.commands.empty() || !options.pictureFile.empty();
}

FolderLock LockData(const Program& program, const std::string& dataFolder) {
    fileRoots = FileRoots::For(program.folder, dataFolder);
    if (program.content) fileRoots.content = program.content;
    auto lock = ValueOrThrow(LockDataFolder(fileRoots));
    MakeOldFilesPrivate();
    return lock;
}

// ---------------------------------------------------------------- the window's size
constexpr std::string_view widthKey = "WindowWidth", heightKey = "WindowHeight",
                           maximizedKey = "WindowMaximized";

WindowSize LoadWindowSize(const Preferences& preferences) {
    return {preferences.Whole(widthKey), preferences.Whole(heightKey),
            preferences.Whole(maximizedKey) != 0};
}

void SaveWindowSize(Preferences& preferences, const Screen& screen) {
    const WindowSize chosen = screen.ChosenSize();
    if (!screen.HasWindow() || chosen == LoadWindowSize(preferences)) return;
    preferences.SetWhole(widthKey, chosen.width);
    preferences.SetWhole(heightKey, chosen.height);
    preferences.SetWhole(maximizedKey, chosen.isMaximized);
}
}  // namespace

struct Host::Parts {
    Parts(const Program& program, const Options& options);
    void StartFacts(const Program& program);

    void Frame(Host& host);
    void WaitForService() const;
    void WaitForFrameOrEvent();
    void ReadEvents(Host& host);
    void RaiseWindowEvents(Host& host);
    void FetchLinks();
    bool MayClose(const Host& host) const;
    void UpdateFacts();
    bool MustDraw();
    void Draw();
    void WritePicture();
    bool IsLastFrame() const;  // there is no frame after this one
    Routine WaitUntilIdle(const Host& host);
    Routine RunCommands(const Host& host);
    void Fail(const std::string& failure);
    void RecordFailure(const std::string& failure);
    void HandleFailure(Host& host);
    void End(Host& host);
    void AddCommands();

    const Options options;
    // Only exists with a window. It's destroyed last: if a sound server doesn't respond, that takes
    // half a minute, and neither the window nor the next start may wait for it.
    std::optional<Mixer> mixer;
    const std::optional<TemporaryFolder> emptyFolder;  // instead of the player's
    FolderLock lock;
    LinkInbox links;  // opened before the window, so that it misses no link
    Preferences preferences;
    FactOverrides replacedFacts;
    Screen screen;
    std::vector<std::string> arrivedLinks;
    bool raisesLinkEvents = false;  // the game has taken all links that arrived before it was ready
    double nextLinks = 0;           // by the real clock
    FrameStrip film;
    Typesetter typesetter;
    Templates templates;
    NodeTree tree;
    PointerDispatcher pointer;
    Commands commands;
    FramePace pace;

    WindowChanges window, reportedWindow;
    double nextFacts = 0;  // when the machine's facts are read again
    bool commandsBegun = false;
    std::size_t commandsStarted = 0;
    Fiber commandFiber;
    bool ending = false, failed = false;
    std::string firstFailure;  // of game code
    bool followedUp = false;
    FailureHandler outerHandler;
};

// ---------------------------------------------------------------- start
Host::Host(const Program& program, const Options& options)
    : parts_(std::make_unique<Parts>(program, options)) {
    currentHost = this;
}

Host::~Host() {
    SetFailureHandler(std::move(parts_->outerHandler));
    currentHost = nullptr;
}

Host& Host::Current() {
    if (currentHost) return *currentHost;
    throw std::logic_error("There is no host yet, or it has been destroyed");
}

Host::Parts::Parts(const Program& program, const Options& given)
    : options(given),
      emptyFolder(NeedsPlayer(given) ? std::optional<TemporaryFolder>()
                                     : std::optional<TemporaryFolder>(std::in_place)),
      lock(LockData(program, emptyFolder ? emptyFolder->path : given.dataFolder)),
      links(fileRoots.data, given.IsForPlayer() && Screen::HasDisplay()),
      preferences(ValueOrThrow(Preferences::Open(fileRoots.data + "/preferences"))),
      screen(program, given, LoadWindowSize(preferences)),
      typesetter(fileRoots.content + "/fonts"),
      templates(ReadFilesBelow(fileRoots.content)),
      pace(given.step) {
    RegisterEngine();
    if (!given.link.empty()) arrivedLinks.push_back(given.link);
    if (screen.HasWindow()) mixer.emplace(Mixer::Target::SoundCard);
    screen.Open(typesetter);
    templates.FindData<Look>("look");
    frameClock = {};
    webTimeFollowsFrames = given.step.has_value();
    filmClock = {.waitsForPictures = given.step.has_value()};
    frameRate = {};
    input = {};
    FiberCtrl::Begin();
    if (options.seed) VellumRandom::SeedAll(*options.seed);
    StartFacts(program);
    AddCommands();
    ListenToSignals();
    outerHandler =
        SetFailureHandler([this](const std::string& failure) { RecordFailure(failure); });
}

void Host::Parts::StartFacts(const Program& program) {
    hostFacts = {.version = program.version, .versionNumber = program.versionNumber};
    ReadMachineFacts(hostFacts);
    if (!preferences.Has("DeviceId")) {
        preferences.SetText("DeviceId", ToHex(RandomBytes(16)));
        ValueOrThrow(preferences.Save());  // services will identify the player by it
    }
    hostFacts.deviceId = preferences.Text("DeviceId");
    if (!options.language.empty())
        if (const std::string wrong = ChooseLanguage(hostFacts, options.language); !wrong.empty())
            throw std::runtime_error(wrong);
    for (const auto& [name, value] : options.facts)
        if (const std::string wrong = replacedFacts.Add(name, value); !wrong.empty())
            throw std::runtime_error(wrong);
    UpdateFacts();
    CalendarOffset::Set(TimeSpan::FromSeconds(double(hostFacts.clockAhead)));
}

// ---------------------------------------------------------------- frames
int Host::Run() {
    while (!parts_->IsLastFrame()) parts_->Frame(*this);
    parts_->End(*this);
    return parts_->failed;
}

void Host::Quit() { parts_->ending = true; }
void Host::QuitWithError(const std::string& failure) { parts_->Fail(failure); }

bool Host::Parts::IsLastFrame() const {
    return ending || (options.frames && frameClock.frame >= *options.frames);
}

void Host::Parts::Frame(Host& host) {
    const auto& stage = IFrameStages::NotifyBegan;
    stage(IFrameStages::first);
    if (frameRate.isPlayerAway && !options.step) WaitForFrameOrEvent();
    pace.NextFrame(frameRate.target);
    stage("Input");
    ReadEvents(host);
    if (options.step) AwaitedWork::WaitForAll();
    Guard("RunPosted", "the main thread", MainThread::RunPosted);
    stage("Fixed steps");
    pace.RunFixedSteps([this] {
        tree.FixedStep();
        physics::DecorativeWorld::StepAll(frameClock.fixedStep);
    });
    WaitForService();

    stage("Fibers");
    tree.CallFirstRuns();
    Guard("Step", "fibers", FiberCtrl::Step);
    stage("Updates");
    tree.Update();
    tree.EndOfFrame();

    stage("Layout");
    tree.LayOut();
    stage("Drawing");
    if (MustDraw()) Draw();
    stage("End");
    tree.DeleteDestroyed();
    HandleFailure(host);
    Guard("FrameEnded", "the host", [&] { host.FrameEnded.Raise(); });
}

// With a fixed step, frames pass faster than the service can answer. Without this wait, answers
// could arrive in a different frame each time the same run is repeated. It waits as late as
// possible, so that the service works in parallel with the frame.
void Host::Parts::WaitForService() const {
    if (options.step) WebRequest::WaitForService();
}

// Waits for the next frame, or until something happens to the window.
void Host::Parts::WaitForFrameOrEvent() {
    constexpr double nap = 0.025;
    const double end = RealTime() + frameRate.SecondsPerFrame() - nap;
    while (RealTime() < end && !screen.HasEvents() && !MainThread::shouldQuit)
        std::this_thread::sleep_for(std::chrono::duration<double>(nap));
}

void Host::Parts::ReadEvents(Host& host) {
    RaiseWindowEvents(host);
    while (window.hidden && !ending) {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        pace.Skip();
        Guard("WhileHidden", "the host", [&] { host.WhileHidden.Raise(); });
        RaiseWindowEvents(host);
    }
    if (raisesLinkEvents)
        for (const std::string& link : std::exchange(arrivedLinks, {}))
            Guard("LinkArrived", "the host", [&] { host.LinkArrived.Raise(link); });
    UpdateFacts();
    input.NextFrame();
    frameClock.pointerWentDown =  // the space bar ends waits, like a click
        input[PointerButton::Left].wentDown || input[Key::Space].wentDown;
    frameClock.pointerPresses += frameClock.pointerWentDown;
    frameClock.pointerIsHeld = input[PointerButton::Left].held;
    if (!screen.UpdatePanels()) pointer.Update(input);
}

void Host::Parts::FetchLinks() {
    const double now = RealTime();
    if (now < nextLinks) return;
    nextLinks = now + secondsBetweenLinks;
    LinkInbox::Arrived arrived = links.ReadAndClear();
    if (arrived.raisesWindow) screen.Raise();
    std::ranges::move(arrived.links, std::back_inserter(arrivedLinks));
}

// If the window is hidden, closes it without asking, because the player wouldn't see a question.
bool Host::Parts::MayClose(const Host& host) const {
    bool may = true;
    if (!window.hidden && host.mayClose)
        Guard("mayClose", "the host", [&] { may = host.mayClose(); });
    return may;
}

// When the player leaves the game, FocusChanged is raised before PauseChanged. When they come back,
// it's the other way round.
void Host::Parts::RaiseWindowEvents(Host& host) {
    FetchLinks();
    window = screen.ReadEvents();
    ending |= MainThread::shouldQuit || window.desktopEnded || (window.closed && MayClose(host));
    const auto tellFocus = [&] {
        if (std::exchange(reportedWindow.focused, window.focused) != window.focused)
            Guard("FocusChanged", "the host", [&] { host.FocusChanged.Raise(window.focused); });
    };
    if (!window.focused) tellFocus();
    if (std::exchange(reportedWindow.hidden, window.hidden) != window.hidden) {
        if (mixer) mixer->PauseAll(window.hidden);
        Guard("PauseChanged", "the host", [&] { host.PauseChanged.Raise(window.hidden); });
    }
    tellFocus();
}

void Host::Parts::UpdateFacts() {
    screen.UpdateFacts(hostFacts);
    if (frameClock.unscaledTime >= nextFacts) {
        UpdateMachineFacts(hostFacts);
        lock.Renew();
        SaveWindowSize(preferences, screen);
        nextFacts = frameClock.unscaledTime + secondsBetweenFacts;
    }
    replacedFacts.Apply(hostFacts);
}

// The effects of input are drawn at once, even if few frames are drawn otherwise. So is the window
// after another one has covered it.
bool Host::Parts::MustDraw() {
    if (IsLastFrame() || film.IsRunning() || window.uncovered || input.IsInUse()) return true;
    const bool isItsTurn = frameRate.isPlayerAway || frameClock.frame % frameRate.drawEvery == 0;
    if (!isItsTurn) return false;
    return frameRate.smooth || !screen.IsIdle();
}

// With software rendering, ornaments aren't worth it while the player is away.
static bool SkipsOrnaments() {
    return frameRate.isPlayerAway && graphicsFacts.usesSoftwareRendering;
}

void Host::Parts::Draw() {
    screen.StartFrame();
    typesetter.StartFrame();
    DrawCameras();
    const bool isPicture = IsLastFrame() && !options.pictureFile.empty(),
               isFilmed = screen.HasPixels() && film.IsFrameDue();
    screen.FinishFrame(isPicture || isFilmed ? Redraw::All
                       : frameRate.smooth    ? Redraw::ChangesSmoothly
                       : SkipsOrnaments()    ? Redraw::WithoutOrnaments
                                             : Redraw::Changes);
    if (isPicture) WritePicture();
    if (isFilmed)
        if (const std::string wrong = film.Add(screen.Picture()); !wrong.empty()) Fail(wrong);
    screen.Show();
}

void Host::Parts::WritePicture() {
    const auto written = FileSystem::WriteAllBytes(options.pictureFile, WritePng(screen.Picture()));
    if (!written) Fail(written.error());
}

// ---------------------------------------------------------------- commands
void Host::Parts::AddCommands() {
    commands.Add("Film", "Puts some of the next frames side by side in one picture",
                 {{"file"}, {"count"}, {"every"}},
                 [this](std::string file, std::optional<int> count, std::optional<int> every) {
                     if (!screen.HasPixels())
                         return commands.Fail("Nothing is drawn: run with a window or --picture");
                     const std::string wrong =
                         film.Start(std::move(file), count.value_or(8),
                                    std::max(every.value_or(4), 1), hostFacts.ScreenSize());
                     if (!wrong.empty()) commands.Fail(wrong);
                 });
    AddInputCommands(commands);
    commands.Add("Clock.Forward", "Moves the date forward for this run", {{"seconds"}},
                 [](std::int64_t seconds) {
                     CalendarOffset::Set({CalendarOffset::Get().ticks +
                                          TimeSpan::FromSeconds(double(seconds)).ticks});
                 });
    commands.Add("Fibers.Show", "Lists all fibers and where each of them waits",
                 [] { PrintLine(FiberCtrl::ToString()); });
    commands.Add("Wait", "Waits for this many seconds of game time", {{"seconds"}},
                 [](float seconds) { return FiberHelper::Wait(seconds); });
}

void Host::StartCommands() {
    if (!std::exchange(parts_->commandsBegun, true))
        parts_->commandFiber.Start(parts_->RunCommands(*this));
}

// Needs several quiet frames in a row, because the effects of a key press or a restart only begin
// after a few frames.
Routine Host::Parts::WaitUntilIdle(const Host& host) {
    if (!host.pendingWork) co_return;
    for (int quietFrames = 0; quietFrames < 4; ++quietFrames) {
        if (!host.pendingWork().empty()) quietFrames = 0;
        co_yield NextStep;
    }
}

Routine Host::Parts::RunCommands(const Host& host) {
    bool atOnce = false;
    co_yield NextStep;
    if (options.listCommands) std::fputs(commands.Describe().c_str(), stdout);
    while (!failed && commandsStarted < options.commands.size()) {
        const std::string& line = options.commands[commandsStarted];
        if (!atOnce && !line.starts_with("Wait ") &&
            !(host.commandNeedsNoWait && host.commandNeedsNoWait(line)))
            co_yield WaitUntilIdle(host);
        atOnce = line.starts_with("Wait ") || line.starts_with("Film ");
        ++commandsStarted;
        const Routine work = commands.Run(line);
        if (work) co_yield work;
        preferences.MarkPlayerAction();
        if (!commands.Failure().empty()) {
            Fail(commands.Failure());
            co_return;
        }
        co_yield NextStep;
    }
    if (!atOnce)
        co_yield WaitUntilIdle(host);  // the last frame may be saved as a picture (--picture)
    while (film.IsRunning()) co_yield NextStep;
    if (host.IsUnattended() && !options.frames && !screen.HasWindow()) ending = true;
}

// ---------------------------------------------------------------- end
void Host::Parts::Fail(const std::string& failure) {
    std::fprintf(stderr, "%s\n", failure.c_str());
    failed = ending = true;
}

void Host::Parts::RecordFailure(const std::string& failure) {
    std::fprintf(stderr, "%s\n", failure.c_str());
    failed = true;
    if (firstFailure.empty()) firstFailure = failure;
}

void Host::Parts::HandleFailure(Host& host) {
    if (firstFailure.empty() || std::exchange(followedUp, true)) return;
    if (!host.afterFailure ||
        !Guard("afterFailure", "the host", [&] { host.afterFailure(firstFailure); }))
        ending = true;
}

static std::string DescribePendingWork(const Host& host) {
    const std::string work = host.pendingWork ? host.pendingWork() : "";
    return work.empty() ? "" : ": it waited for " + work;
}

void Host::Parts::End(Host& host) {
    WaitForService();
    if (!ending && commandsStarted < options.commands.size())
        Fail("The frames were over before \"" + options.commands[commandsStarted] + "\" could run" +
             DescribePendingWork(host));
    if (!ending && film.IsRunning()) Fail("The frames were over before the film was complete");
    if (const std::string wrong = film.End(); !wrong.empty()) Fail(wrong);
    Guard("Quitting", "the host", [&] { host.Quitting.Raise(); });
    HandleFailure(host);
    Guard("FrameEnded", "the host", [&] { host.FrameEnded.Raise(); });
    SaveWindowSize(preferences, screen);
    if (preferences.Changed())
        if (const auto saved = preferences.Save(); !saved) Fail(saved.error());
    FiberCtrl::AbandonAll();
    WebRequest::CancelAll();
    Workers::Finish();
    tree.Close();
}

// ---------------------------------------------------------------- services
bool Host::IsUnattended() const {
    const Options& options = parts_->options;
    return options.listCommands || !options.commands.empty() || !options.pictureFile.empty();
}

bool Host::HasWindow() const { return parts_->screen.HasWindow(); }
bool Host::HasPlayer() const { return HasWindow() && !IsUnattended() && !parts_->options.step; }

bool Host::OverridesFact(std::string_view fact) const {
    return Contains(parts_->options.facts, fact, &std::pair<std::string, std::string>::first);
}

int Host::Seed() const { return parts_->options.seed.value_or(0); }
const std::string& Host::ServiceAddress() const { return parts_->options.service; }
std::vector<std::string> Host::StartCommand() const {
    std::error_code none;
    std::vector<std::string> words = {std::filesystem::read_symlink("/proc/self/exe", none)};
    const Options& options = parts_->options;
    if (!options.dataFolder.empty()) words.insert(words.end(), {"--data", fileRoots.data});
    if (!options.service.empty()) words.insert(words.end(), {"--service", options.service});
    if (!options.language.empty()) words.insert(words.end(), {"--language", options.language});
    return words;
}

std::string Host::TakeLink() {
    std::vector<std::string>& links = parts_->arrivedLinks;
    parts_->raisesLinkEvents |= links.empty();
    if (links.empty()) return "";
    std::string first = std::move(links.front());
    links.erase(links.begin());
    return first;
}

bool Host::PassToRunningGame(const Program& program, const Options& options) {
    const std::string data = FileRoots::For(program.folder, options.dataFolder).data;
    if (BelongsToOtherUser(data)) return false;  // the normal start reports this
    if (!options.link.empty()) return LinkInbox::Send(data, options.link);
    return options.IsForPlayer() && LinkInbox::RaiseWindow(data);
}

void Host::ReportFailedStart(const Program& program, const Options& options, const char* why) {
    std::string sentence = Format("The game can't start: {0}", why);
    if (IsDamageError(why))
        sentence +=
            ". Start it again. If that doesn't help, install it again: you'll keep your progress.";
    std::fprintf(stderr, "%s\n", sentence.c_str());
    if (!options.IsForPlayer() || !Screen::HasDisplay()) return;
    // Under X11, SDL doesn't wrap the text.
    for (std::size_t blank = 0; (blank = sentence.find(' ', blank + 50)) != sentence.npos;)
        sentence[blank] = '\n';
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, program.title, sentence.c_str(), nullptr);
}

// Recognises shipped files by their path, archives by their name, templates by the line number, and
// missing templates by the words 'There is no "', which all errors about them must contain.
bool Host::IsDamageError(std::string_view failure) {
    const std::string& content = fileRoots.content;  // still empty if the start failed early
    return (!content.empty() && failure.contains(content + '/')) ||
           failure.contains(Archive::extension) || failure.contains(", line ") ||
           failure.contains("There is no \"");
}

bool Host::OpenAddress(const std::string& address) {
    if (address.starts_with("https://") || address.starts_with("http://") ||
        GameService::IsServiceUrl(address))
        return OpenOwnAddress(address);
    Log::Warning(hostLog, "Not opened, because it isn't a web page: {0}", address);
    return false;
}

bool Host::OpenOwnAddress(const std::string& given) {
    const std::string address = gameService.CompleteForPlayer(given);
    const bool isToService = GameService::IsServiceUrl(given);
    if (isToService && !gameService.isReachable) return false;  // another program may answer there
    if (!parts_->screen.HasWindow()) {
        Log::Info(hostLog, "Not opened without a window: {0}", address);
        return false;
    }
    if (StartDetached({"xdg-open", address})) return true;  // SDL_OpenURL succeeds even without it
    Log::Error(hostLog, "Can't open {0}: xdg-open can't be started", address);
    return false;
}

Commands& Host::GetCommands() { return parts_->commands; }
Preferences& Host::GetPreferences() { return parts_->preferences; }
