/*
 * Plays a small film, mostly as an action of a cutscene: the action loads it from an archive into
 * the cache, opens a view on the stack, silences the music and shows subtitles, and in the end has
 * to undo all of this. Frames and clocks are moved by the tests, so moments of a film can be hit
 * by counting frames of 0.05 seconds. The last test drives a player within an ordinary view,
 * without a cutscene.
 */
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/texture.h"
#include "engine/video/film_file.h"
#include "film_archives.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/threads/workers.h"
#include "story/cutscenes/stage.h"
#include "story/media/video/FullScreenVideoAction.h"
#include "story/media/video/FullScreenVideoClientView.h"
#include "story/media/video/FullScreenVideoClientViewController.h"
#include "story/media/video/ViewVideoPlayer.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterCutsceneClasses();
void RegisterVideoClasses();

namespace {
struct FilmsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        // This function hides the base's, which GoogleTest then wouldn't call by itself.
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered =
            (RegisterCutsceneClasses(), RegisterVideo(), RegisterVideoClasses(), true);
        ASSERT_TRUE(registered);
    }

    // The view takes two frames to open, and two to close.
    FilmsTest() {
        frameClock = {.step = 0.05f};
        // Content is looked for in the temporary folder too, so a test can add shipped files.
        fileRoots.content = archives.folder / "content";
        filmClock = {.waitsForPictures = true};
        archives.Add("small", {{"small.mp4", SmallFilm()}});
        archives.Add("broken", {{"broken.mp4", "This is a letter"}});
        files["FullScreenVideo/FullScreenVideoView"] = R"({
            place: {}, Canvas: {}, Bespoke: {}, FilmPlayer: {},
            FullScreenVideoClientView: { player: ".", videoCanvas: "Film", subtitlesText: "Words" },
            children: { Film: { TextureImage: {} }, Words: { Text: {} } } })";
        // The first two texts have a gap between them, the last two have none, and the third would
        // run on past the end of the film. [L] stands for a line break.
        files["Subtitles/Small"] = R"({ subtitles: [
            { text: "One", startPoint: 0.1, endPoint: 0.3 },
            { text: "Two[L]lines", startPoint: 0.4, endPoint: 0.6 },
            { text: "Three", startPoint: 0.6, endPoint: 2 } ] })";
        stage.system.logicRegistry.Register(logic);
    }
    ~FilmsTest() override { filmClock = {}; }

    // Results from other threads are in before the frame runs, so the number of frames a test
    // needs doesn't depend on how fast those threads are.
    void Pass() {
        Workers::Finish();  // for whatever was started on other threads
        frameClock.unscaledTime += 0.05;
        Frame();
    }
    // Wraps the members of one action into the text of a scene. The fixture holds the scene while
    // its routine runs.
    void Begin(const std::string& members) {
        scene = stage.Scene("{ groups: [{ actions: [{ _type_: \"FullScreenVideo\", " + members +
                            " }] }] }");
        player.Start(scene->Run());
    }
    // Null if no view is open or another kind is on top, which Plays relies on.
    FullScreenVideoClientView* View() const {
        return dynamic_cast<FullScreenVideoClientView*>(stack.TopView());
    }
    bool Plays() const { return View() && View()->Player().IsPlaying(); }
    // Returns the number of frames until the scene is over.
    int Finish() {
        // Gives up after 100 frames, so a scene that hangs fails its test instead of stalling it;
        // 0 means it was over already.
        int frames = 0;
        for (; !player.IsTerminated() && frames < 100; ++frames) Pass();
        return frames;
    }

    // Later members refer to earlier ones. The fiber comes last and so is destroyed first, while
    // the objects that its routine works with still exist.
    FilmArchives archives;
    TestSoundLevels levels;
    VideoLoadingSystem loading{archives, archives};
    FullScreenVideoClientSystem client{archives, archives, stack, levels,
                                       loading.videoLocalStorageTool};
    FullScreenVideoActionLogic logic{client.fullScreenVideoClientViewControllerFactory};
    SceneStage stage;
    std::shared_ptr<Cutscene> scene;
    Fiber player;
};
}  // namespace

TEST_F(FilmsTest, CoverTheScreenWithTheirSubtitles) {
    Begin(R"(hdvideoId: "small", subres: "Subtitles/Small")");
    std::string read;
    bool wasSilent = true;
    for (int frames = 0; !player.IsTerminated() && frames < 100; ++frames) {
        Pass();
        if (!Plays()) continue;
        wasSilent &= levels.isSilenced;
        const std::string text = View()->Text();
        // Adds a text only when it differs from the last one. An empty text after "One|" adds
        // nothing, as the string already ends with "|", so the gap between subtitles leaves no
        // trace.
        if (!read.ends_with(text + "|")) read += text + "|";
    }
    EXPECT_EQ(read, "|One|Two\nlines|Three|") << "the last one ends with the film";
    EXPECT_TRUE(wasSilent);
    EXPECT_FALSE(levels.isSilenced);
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_TRUE(archives.Cached().empty());
}

TEST_F(FilmsTest, LeaveNothingBehindHoweverTheyEnd) {
    enum Ending { ByItself, Skip, EndOfScene, ViewGoes };
    // Here after counts the frames before the ending is forced: after 2 the film is still loading,
    // after 12 it plays. With 0 the film is left to end or fail by itself.
    const struct {
        const char* record;
        Ending ending;
        int after;  // frames
    } cases[] = {
        {R"(hdvideoId: "small", subres: "Subtitles/Nobody")", ByItself, 0},
        {R"(hdvideoId: "broken")", ByItself, 0},
        {R"(hdvideoId: "lost")", ByItself, 0},
        {R"(hdvideoId: "../small")", ByItself, 0},
        {R"(hdres: "Videos/nowhere.mp4")", ByItself, 0},
        {R"(hdvideoId: "small")", Skip, 2},
        {R"(hdvideoId: "small")", Skip, 5},
        {R"(hdvideoId: "small", subres: "Subtitles/Small")", Skip, 12},
        {R"(hdvideoId: "small")", EndOfScene, 2},
        {R"(hdvideoId: "small")", EndOfScene, 12},
        {R"(hdvideoId: "small")", ViewGoes, 12},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(std::string(one.record) + " " + std::to_string(one.ending) + " " +
                     std::to_string(one.after));
        Begin(one.record);
        for (int i = 0; i < one.after; ++i) Pass();
        if (one.after) EXPECT_TRUE(levels.isSilenced);
        if (one.after > 10) EXPECT_TRUE(Plays());
        if (one.ending == Skip) stage.system.skipController.RequestSkip();
        // Drops the routine in the middle, so cleaning up can't depend on its remaining steps.
        if (one.ending == EndOfScene) player.Terminate();
        if (one.ending == ViewGoes)
            framework.viewPresentation.CloseAndDestroyView(*View(), Animate::No);
        // A forced ending gets fewer than four frames, enough for the view to close in two.
        EXPECT_LT(Finish(), one.ending == ByItself ? 50 : 4);
        EXPECT_FALSE(levels.isSilenced);
        EXPECT_EQ(stack.Count(), 0);
        Pass();
        EXPECT_TRUE(archives.Cached().empty() || one.after == 2)
            << "a film is only left if it ended while loading";
        Pass();
    }
}

TEST_F(FilmsTest, AreSilentUnlessMusicAndSoundsAreOn) {
    for (const auto& [music, soundEffects] :
         {std::pair(true, true), {true, false}, {false, true}}) {
        levels.music = music;
        levels.soundEffects = soundEffects;
        Begin(R"(hdvideoId: "small")");
        for (int i = 0; i < 12; ++i) Pass();
        ASSERT_TRUE(Plays());
        // Music is silenced while a film plays, so these levels would deny it by now. The volume
        // of 1 therefore depends on asking for permission before silencing.
        EXPECT_EQ(View()->Player().Volume(), music && soundEffects ? 1 : 0);
        Finish();
        Pass();
    }
}

TEST_F(FilmsTest, AreNotShownIfTheSceneIsSkipped) {
    const auto data = std::make_shared<FullScreenVideoActionData>();
    ActionRun run = stage.RunOf(*data);
    run.isSkipping = true;
    Fiber fiber(logic.Run(*data, run), FiberBucket::Manual);
    // A single step has to end the action: while skipping, not even a view is opened.
    EXPECT_FALSE(fiber.Step());
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(FilmsTest, CanBePlayedFromShippedFiles) {
    ASSERT_TRUE(FileSystem::WriteAllBytes(fileRoots.content + "/Films/small.mp4", SmallFilm()));
    // hdres names a file below the content folder and needs no archive.
    Begin(R"(hdres: "Films/small.mp4")");
    for (int i = 0; i < 10; ++i) Pass();
    EXPECT_TRUE(Plays());
    EXPECT_GT(Finish(), 10);
}

// ---------------------------------------------------------------- subtitles
TEST_F(FilmsTest, SubtitlesArePassedOneByOne) {
    struct Display final : ISubtitleDisplay {
        const std::string& Text() const override { return text; }
        void SetText(std::string shown) override { text = std::move(shown); }
        std::string text;
    } display;
    SubtitlePlayer subtitles(*FindSubtitles("Subtitles/Small"), &display);
    std::string read;
    // The times touch the gap at 0.31 and 0.35, then jump to 5. There the second text is passed
    // over and the last one is still shown for one update, although it ended at 2; the next update
    // clears it.
    for (const double time : {0.0, 0.15, 0.29, 0.31, 0.35, 5.0, 5.0, 5.0}) {
        subtitles.Update(time);
        read += display.text + "|";
    }
    EXPECT_EQ(read, "|One|One|||Three|||");
    EXPECT_TRUE(subtitles.CompletedSubtitles());
    EXPECT_EQ(FindSubtitles("Subtitles/Nobody"), nullptr);
    EXPECT_EQ(FindSubtitles("FullScreenVideo/FullScreenVideoView"), nullptr);
}

// ---------------------------------------------------------------- within a view
TEST_F(FilmsTest, ReportTheirProgressWithinAView) {
    struct Page final : IViewWithVideoPlayer {
        explicit Page(Node& node)
            : player(node.Add<FilmPlayer>()), canvas(node.Add<TextureImage>()) {}
        FilmPlayer& VideoPlayer() override { return player; }
        TextureImage& VideoCanvas() override { return canvas; }
        FilmPlayer& player;
        TextureImage& canvas;
    } page(tree.CurrentScene().AddChild("Page"));
    const std::string film = archives.folder / "small.mp4";
    ASSERT_TRUE(FileSystem::WriteAllBytes(film, SmallFilm()));
    ViewVideoPlayingSystem system(levels);
    const auto player = system.viewVideoPlayerFactory.Create(page);

    screenSize = {1080, 2401};
    // For None and Normal the picture has half the size of the screen, rounded down: 2401 / 2
    // gives 1200.
    const std::pair<TierType, std::pair<int, int>> sizes[] = {{TierType::None, {540, 1200}},
                                                              {TierType::Normal, {540, 1200}},
                                                              {TierType::High, {1080, 2401}}};
    for (const auto& [tier, size] : sizes) {
        player->Initialize(film, tier);
        EXPECT_EQ(std::pair(page.canvas.texture->Width(), page.canvas.texture->Height()), size);
    }

    Fiber playing(FiberHelper::RunSerial([&] {
        std::vector<Routine> both;
        // Playing must wait for the preparation, so both run one after the other in one fiber.
        both.push_back(player->PrepareVideo());
        both.push_back(player->PlayVideo());
        return both;
    }()));
    for (int i = 0; i < 10; ++i) Pass();
    // Ten frames make 0.5 seconds, half of the film; the tolerance is just over one frame.
    EXPECT_NEAR(player->VideoProgress(), 0.5f, 0.06f);
    player->ForceStop();
    Pass();
    EXPECT_TRUE(playing.IsTerminated());
    EXPECT_NEAR(player->VideoProgress(), 0.5f, 0.06f) << "it keeps its last value";
    player->Clear();
    EXPECT_EQ(page.canvas.texture, nullptr);

    // A film is only heard if both music and sound effects are allowed.
    for (const bool soundEffects : {true, false}) {
        Mixer mixer(Mixer::Target::Memory);
        levels.soundEffects = soundEffects;
        player->Initialize(film, TierType::Low);
        playing.Start(player->PrepareVideo());
        playing.Start(player->PlayVideo());
        // The samples stop short of the film's end, and their peak tells whether it is heard:
        // about 0.55 with sound, 0 without.
        const std::vector<float> heard = mixer.Render(filmSoundRate * 9 / 10);
        EXPECT_NEAR(*std::ranges::max_element(heard), soundEffects ? 0.55f : 0, 0.05f);
    }

    player->Initialize(archives.folder / "nowhere.mp4", TierType::Low);
    // A missing file ends the preparation at once, without waiting for another frame.
    playing.Start(player->PrepareVideo());
    EXPECT_TRUE(playing.IsTerminated());
}
