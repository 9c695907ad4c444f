#include "engine/host/host.h"

#include "engine/canvas/input_field.h"
#include "engine/canvas/scroll_view.h"
#include "engine/files/preferences.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/host/alert.h"
#include "engine/host/facts.h"
#include "engine/host/options.h"
#include "engine/host/shown_template.h"
#include "engine/input/text_entry.h"
#include "engine/node/node_tree.h"
#include "foundation/captured_output.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/recorded_log.h"
#include "foundation/time/clock.h"
#include "foundation/time/date.h"

#include <SDL2/SDL_events.h>
#include <SDL2/SDL_keyboard.h>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

namespace {
// The content of these tests' program: the fonts and pictures of the game, and these templates.
constexpr std::pair<const char*, const char*> templates[] = {
    {"Form", R"({ children: {
        Name: { place: { top: 0, height: 100 }, Image: {}, InputField: { text: "Typed" },
                children: { Typed: { Text: {} } } },
        List: { place: { top: 200, height: 300 }, Image: {}, ScrollView: { content: "Rows" },
                children: { Rows: { place: { top: 0, height: 2000 } } } } } })"},
    {"ui/Alert", R"({
        offers: { title: "Title/Text.text", text: "Message/Text.text",
                  first: "First/Label/Text.text", second: "Second/Label/Text.text" },
        children: { Title: { Text: {} }, Message: { Text: {} },
            First: { place: { bottom: 0, height: 100 }, Image: {}, Button: {}, children: { Label: { Text: {} } } },
            Second: { place: { top: 0, height: 100 }, Image: {}, Button: {}, children: { Label: { Text: {} } } } } })"},
};

std::string heard;  // everything that happened, in order

class Witness : public Component {
public:
    void OnFirstRun() override { heard += "first "; }
    void OnFixedStep() override { heard += frameClock.step == 0.02f ? "fixed " : "? "; }
    void OnUpdate() override { heard += input[Key::A].wentDown ? "update+key " : "update "; }
    void OnEndOfFrame() override { heard += "end "; }
    void OnDestroyed() override { heard += "destroyed "; }
};

class Broken : public Component {
    void OnUpdate() override { throw std::runtime_error("no thread left"); }
};

Routine LogWords(std::string word) {
    heard += word + " ";
    co_yield NextStep;
    heard += "more ";
}

struct HostTest : testing::Test {
    HostTest() {
        std::filesystem::create_directories(content + "/ui");
        for (const char* shared : {"fonts", "pictures"})
            std::filesystem::create_directory_symlink(std::string(CONTENT_FOLDER "/") + shared,
                                                      content + '/' + shared);
        for (const auto& [path, text] : templates)
            std::ofstream(content + '/' + path + ".json") << text;
        heard.clear();
        options.headless = true;
        options.step = 0.05;
        options.dataFolder = folder / "data";
    }

    TemporaryFolder folder;
    const std::string content = folder / "content";
    const Program program{"Test", "test", "1.2.3", 7, content.c_str()};
    Options options;
};
}  // namespace

TEST_F(HostTest, AFrameGoesThroughItsStagesInOrder) {
    options.frames = 2;
    Host host(program, options);
    NodeTree::Current().CurrentScene().Add<Witness>();
    FiberCtrl::Pool().Run(LogWords("fiber"));
    const Connection quitting = host.Quitting.Connect([] { heard += "quitting "; });
    input.PressKey(Key::A);
    EXPECT_EQ(host.Run(), 0);
    EXPECT_EQ(heard,
              "first fixed fixed fiber update+key end "
              "fixed fixed fixed more update end quitting destroyed ");
}

TEST_F(HostTest, AnExceptionEndsTheProgramInOrder) {
    {
        Host host(program, options);
        Node& node = NodeTree::Current().CurrentScene().AddChild("Loom");
        node.Add<Broken>();
        node.Add<Witness>();
        const Connection quitting =
            host.Quitting.Connect([&] { host.GetPreferences().SetWhole("saved", 1); });
        CapturedOutput output(stderr);
        EXPECT_EQ(host.Run(), 1);
        const std::string said = output.Take();
        EXPECT_NE(said.find("Loom"), std::string::npos) << said;
        EXPECT_NE(said.find("no thread left"), std::string::npos) << said;
        EXPECT_TRUE(heard.ends_with("destroyed ")) << heard;
    }
    EXPECT_EQ(Host(program, options).GetPreferences().Whole("saved"), 1);
}

TEST_F(HostTest, FailureHandlerIsCalledOnceAndDecidesTheEnd) {
    options.frames = 20;
    Host host(program, options);
    Node& scene = NodeTree::Current().CurrentScene();
    scene.Add<Broken>();
    scene.Add<Broken>();
    int frames = 0;
    host.afterFailure = [&](const std::string& failure) {
        EXPECT_NE(failure.find("no thread left"), std::string::npos) << failure;
        heard += "told ";
    };
    const Connection ended = host.FrameEnded.Connect([&] {
        if (++frames == 3) host.Quit();
    });
    CapturedOutput output(stderr);
    EXPECT_EQ(host.Run(), 1);
    output.Take();
    EXPECT_EQ(heard, "told ");
    EXPECT_EQ(frames, 4);  // one more while quitting
}

TEST_F(HostTest, CommandsRunInOrderOnceTheyMayBegin) {
    struct Case {
        std::vector<std::string> commands;
        std::optional<int> frames;
        int exitCode;
        const char *heard, *error;
    };
    const Case cases[] = {
        {{"Say a", "Say b"}, {}, 0, "a more b more ", ""},
        {{"Say a", "Sey b", "Say c"},
         {},
         1,
         "a more ",
         "There is no command \"Sey\"; similar: Say\n"},
        {{"Say a", "Say b"}, 2, 1, "a more ", "The frames were over before \"Say b\" could run\n"},
        {{"Say a"}, 20, 0, "a more ", ""},
    };
    for (const Case& one : cases) {
        heard.clear();
        options.commands = one.commands;
        options.frames = one.frames;
        Host host(program, options);
        host.GetCommands().Add("Say", "", {{"word"}},
                               [](std::string word) { return LogWords(std::move(word)); });
        host.StartCommands();
        CapturedOutput output(stderr);
        EXPECT_EQ(host.Run(), one.exitCode);
        EXPECT_EQ(output.Take(), one.error);
        EXPECT_EQ(heard, one.heard);
        if (one.frames && one.exitCode == 0) EXPECT_EQ(frameClock.frame, *one.frames);
    }
}

TEST_F(HostTest, CommandChangesWinOverOtherMachines) {
    options.commands = {"Earn"};
    {
        Host host(program, options);
        host.GetCommands().Add("Earn", "", [&] {
            Preferences elsewhere = *Preferences::Open(fileRoots.data + "/preferences");
            elsewhere.SetWhole("coins", 100);
            ASSERT_TRUE(elsewhere.Save());
            host.GetPreferences().SetWhole("coins", 1);
        });
        host.StartCommands();
        EXPECT_EQ(host.Run(), 0);
    }
    EXPECT_EQ(Host(program, options).GetPreferences().Whole("coins"), 1);
}

TEST_F(HostTest, InputCommandsActLikeRealInput) {
    options.commands = {"Input.Drag List 0 500", "Input.Press Name", "Input.Type \"Zoë K\"",
                        "Input.Key Backspace"};
    Host host(program, options);
    ShowTemplate("Form");
    host.StartCommands();
    const Connection quitting = host.Quitting.Connect([] {
        Node& top = NodeTree::Current().Root();
        EXPECT_EQ(top.FindBelow<InputField>()->Get(), "Zoë ");
        EXPECT_LT(top.FindBelow<ScrollView>()->ScrollPosition().y, 1);
    });
    EXPECT_EQ(host.Run(), 0);
}

TEST_F(HostTest, AlertWaitsForAnAnswerIfThereIsAWindow) {
    options.frames = 10;
    const auto ask = [this](std::vector<std::string> commands) {
        options.commands = std::move(commands);
        Host host(program, options);
        host.StartCommands();
        Alert alert("Lost", "Try again?", "No", "Yes");
        const bool atOnce = alert.IsAnswered();
        const Connection frames = host.FrameEnded.Connect([&] {
            alert.IsAnswered();
            EXPECT_FALSE(input[Key::Escape].wentDown) << "keys don't reach anything behind it";
        });
        host.Run();
        return std::tuple(atOnce, alert.Answer(), alert.IsPressed());
    };
    EXPECT_EQ(ask({}), std::tuple(true, 0, false));
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    options.headless = false;
    EXPECT_EQ(ask({"Input.Press Second"}), std::tuple(false, 1, true));
    EXPECT_EQ(ask({"Input.Key Escape"}), std::tuple(false, 0, false));
}

// Text that is typed right after a press on a field isn't lost. Between two entries, the input
// method is off for a frame, so that it forgets what it has composed.
TEST_F(HostTest, TakesTextsFromTheFrameAfterAnEntryOpens) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    options.headless = false;
    options.frames = 5;
    Host host(program, options);
    std::optional<TextEntry> entry;
    const Connection frames = host.FrameEnded.Connect([&, &frame = frameClock.frame] {
        EXPECT_EQ(bool(SDL_IsTextInputActive()), frame == 2 || frame == 4) << frame;
        if (frame <= 2) entry.emplace(TextEntrySettings{});
        if (frame == 4) entry.reset();
    });
    EXPECT_EQ(host.Run(), 0);
}

// Some input methods send the composed text when they are stopped, although the game has already
// taken it. Long texts arrive in pieces.
TEST_F(HostTest, ComposedTextIsTakenOnce) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    options.headless = false;
    options.frames = 12;
    Host host(program, options);
    std::optional<TextEntry> first, second, third;
    const auto compose = [](const char* text) {
        SDL_Event event;
        event.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(text)};
        SDL_PushEvent(&event);
    };
    const auto type = [](const char* text) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        std::strcpy(event.text.text, text);
        SDL_PushEvent(&event);
    };
    const Connection frames = host.FrameEnded.Connect([&, &frame = frameClock.frame] {
        if (frame == 1) first.emplace(TextEntrySettings{});
        if (frame == 3) compose("よろしくおねがいします");
        if (frame == 4) second.emplace(TextEntrySettings{});
        if (frame == 6) {
            type("よろしくおねがいしま");
            type("す");
        }
        if (frame == 7) {
            EXPECT_EQ(first->Text() + "/" + second->Text(), "よろしくおねがいします/");
            type("す");
            compose("k");
        }
        if (frame == 8) third.emplace(TextEntrySettings{});
        if (frame == 10) {
            SDL_Event key{.type = SDL_KEYDOWN};
            SDL_PushEvent(&key);
            type("k");
        }
    });
    EXPECT_EQ(host.Run(), 0);
    EXPECT_EQ(second->Text(), "すk") << "the same text, typed in the second entry";
    EXPECT_EQ(third->Text(), "k") << "the same text, typed with a key";
}

TEST_F(HostTest, StartsWithTheGivenFacts) {
    options.language = "zh_TW";
    options.facts = {{"notchTop", "44"}, {"model", "Loom"}};
    std::string deviceId;
    for (int start = 0; start < 2; ++start) {
        const Host host(program, options);
        EXPECT_EQ(hostFacts.version, "1.2.3");
        EXPECT_EQ(hostFacts.language + hostFacts.country, "zhTW");
        EXPECT_EQ(hostFacts.SafeArea(), (Rect{0, 0, 540, 916}));
        EXPECT_EQ(hostFacts.model, "Loom");
        if (start == 0) deviceId = hostFacts.deviceId;
    }
    EXPECT_EQ(hostFacts.deviceId, deviceId)
        << "kept, although the program never shut down properly";
}

TEST_F(HostTest, TheDateIsMovedForOneRun) {
    const DateTime now = DateTime::UtcNow();
    options.facts = {{"clockAhead", "3600"}};
    options.commands = {"Clock.Forward 60", "Clock.Forward 7"};
    {
        Host host(program, options);
        EXPECT_GE(DateTime::UtcNow() - now, TimeSpan::FromSeconds(3600))
            << "the date must be moved from the start";
        host.StartCommands();
        EXPECT_EQ(host.Run(), 0);
        EXPECT_GE(DateTime::UtcNow() - now, TimeSpan::FromSeconds(3667));
    }
    options.facts = {};
    const Host next(program, options);
    EXPECT_LT(DateTime::UtcNow() - now, TimeSpan::FromSeconds(3600));
}

TEST_F(HostTest, ErrorsNameWhatPreventsTheStart) {
    const auto problem = [this] {
        try {
            const Host host(program, options);
        } catch (const std::exception& error) {
            return std::string(error.what());
        }
        return std::string();
    };
    {
        const Host other(program, options);
        EXPECT_EQ(problem(), "The game is already running with the data in \"" +
                                 options.dataFolder + "\"; choose another folder with --data");
    }
    EXPECT_EQ(problem(), "");
    options.dataFolder += "/lock";
    EXPECT_NE(problem().find(options.dataFolder), std::string::npos) << problem();
    options.dataFolder = folder / "other";
    options.facts = {{"colour", "red"}};
    EXPECT_TRUE(problem().starts_with("There is no fact \"colour\"")) << problem();
    EXPECT_FALSE(Host::IsDamageError(problem()));
    std::filesystem::remove(content + "/fonts");
    EXPECT_TRUE(Host::IsDamageError(problem())) << problem();
    fileRoots = {};
    EXPECT_FALSE(Host::IsDamageError("Can't make a folder in /tmp"))
        << "the content folder isn't known yet";
}

TEST_F(HostTest, CommandsCanBeListedWhileTheGameRuns) {
    const auto lock = FolderLock::Acquire(options.dataFolder);
    options.listCommands = true;
    {
        Host host(program, options);
        host.StartCommands();
        CapturedOutput output(stdout);
        EXPECT_EQ(host.Run(), 0);
        EXPECT_TRUE(output.Take().contains("Wait seconds"));
    }
    EXPECT_FALSE(std::filesystem::exists(fileRoots.data)) << "the list leaves nothing behind";
}

TEST_F(HostTest, ForeignAddressesMustBeWebPages) {
    const Host host(program, options);
    RecordedLog log;
    for (const char* const address : {"file:///tmp/evil.desktop", "market://details", "x", ""}) {
        EXPECT_FALSE(Host::Current().OpenAddress(address));
        EXPECT_TRUE(log.Take().contains("isn't a web page")) << address;
        Host::Current().OpenOwnAddress(address);
        EXPECT_TRUE(log.Take().contains("without a window")) << address;
    }
    Host::Current().OpenAddress("https://example.org");
    EXPECT_TRUE(log.Take().contains("without a window"));
}

TEST_F(HostTest, LaterStartsPassTheirLinksToTheRunningGame) {
    Options second = options, third = options;
    second.link = "game://shop/today";
    third.link = "game://season";
    EXPECT_FALSE(Host::PassToRunningGame(program, second)) << "no game is running";
    {
        Host host(program, options);
        EXPECT_EQ(host.TakeLink(), "");
        std::string links;
        const Connection arrived =
            host.LinkArrived.Connect([&](std::string_view link) { links += link; });
        EXPECT_FALSE(Host::PassToRunningGame(program, options))
            << "there is no window to bring to the front";
        EXPECT_TRUE(Host::PassToRunningGame(program, second));
        EXPECT_TRUE(Host::PassToRunningGame(program, third));
        const Connection ended = host.FrameEnded.Connect([&] { host.Quit(); });
        EXPECT_EQ(host.Run(), 0);
        EXPECT_EQ(links, second.link + third.link);
    }
    EXPECT_FALSE(Host::PassToRunningGame(program, second)) << "the game has ended";
}

TEST_F(HostTest, LinksAreNotPassedToOtherUsers) {
    if (geteuid() != 0) GTEST_SKIP() << "only root can change the owner of a folder";
    const Host host(program, options);
    options.link = "game://shop/today";
    ASSERT_EQ(chown(options.dataFolder.c_str(), 1, 1), 0);
    EXPECT_FALSE(Host::PassToRunningGame(program, options));
}

// An impatient player starts the game twice. Here, the second start happens when the first one logs
// its first message.
TEST_F(HostTest, SecondStartIsHandedToTheFirstWhileItOpens) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    options.headless = false;
    options.step.reset();
    Options second = options;
    second.link = "game://shop/today";
    struct DuringStart : ITransport {
        std::function<void()> act;
        void Log(LogLevel, std::string_view, std::string_view) override {
            if (act) std::exchange(act, {})();
        }
    };
    const auto start = std::make_shared<DuringStart>();
    start->act = [&] {
        EXPECT_TRUE(Host::PassToRunningGame(program, options));
        EXPECT_TRUE(Host::PassToRunningGame(program, second));
    };
    Logger::Shared().AddTransport(start);
    Host host(program, options);
    Logger::Shared().RemoveTransport(*start);
    EXPECT_FALSE(start->act) << "nothing was logged";
    const Connection ended = host.FrameEnded.Connect([&] { host.Quit(); });
    host.Run();
    EXPECT_EQ(host.TakeLink(), second.link) << "it waits until the game is ready";
}
