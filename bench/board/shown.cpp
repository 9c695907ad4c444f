// Measures frames of the whole game in an invisible window, for example a level full of combos, the
// feast after a win, and forty rewards that fly to their counters. The triangles of some frames are
// also drawn without the game, and by SDL's renderer. Without a graphics card, nearly all of a
// frame's time is drawing, so the level is also played without pixels.
#include "board/flood_fill.h"
#include "board/view/board/VisualBoard.h"
#include "boot/start/RunGame.h"
#include "diagnostics/profiling/LiveProfilerEnabler.h"
#include "engine/draw/cameras/visible_list.h"
#include "engine/draw/pages/pages.h"
#include "engine/draw/texture.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/images/bitmap.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/random/random.h"
#include "foundation/time/clock.h"
#include "ratios.h"

#include <SDL.h>
#include <algorithm>
#include <epoxy/gl.h>
#include <filesystem>
#include <map>
#include <optional>
#include <time.h>

namespace {
constexpr int width = 540, height = 960;

// The triangles that one camera has drawn, in screen coordinates. Each vertex has the page of its
// picture.
struct Triangles {
    std::vector<Vertex> vertices;
    std::vector<int> indices;
};

// Ratios compare CPU time, so that other programs don't count.
struct Span {
    double wallTime, cpuTime;  // seconds
};

double ProcessorTime() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

void WaitForPixels() {
    if (!Renderer::Current()) return;
    std::uint32_t pixel = 0;
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
}

Span Now() { return {RealTime(), ProcessorTime()}; }
Span Since(Span start) {
    const Span now = Now();
    return {now.wallTime - start.wallTime, now.cpuTime - start.cpuTime};
}

struct Measured {
    std::vector<Span> frames, buildingLists, drawingLists;
    std::vector<std::vector<Triangles>> pictures;
    std::map<int, Bitmap> pages;
    Span firstPicture{};  // after picking a level, or pressing the play button
};

class Stopwatch {
public:
    Stopwatch(Host& host, Measured& measured)
        : measured_(measured), ended_(host.FrameEnded.Connect([this] { FrameEnded(); })) {
        Commands& commands = host.GetCommands();
        commands.Add("Bench.Pick", "Picks a level", {{"number"}}, [&](int number) {
            picked_ = Now();
            return commands.Run("Levels.Pick " + std::to_string(number));
        });
        commands.Add("Bench.Play", "Presses the play button", [&] {
            picked_ = Now();
            return commands.Run("Levels.Play");
        });
        commands.Add("Bench.Profile", "Opens a profiler sample of each kind", [] {
            LiveProfilerEnabler::ForceEnable = true;
            for (const char* sample :
                 {"SystemContentLoader", "SystemLoad", "LevelAttempt", "PlayStoryTask",
                  "LoadCutScene", "CutsceneRun", "SwitchLocation", "SwitchEpisode", "UIView",
                  "LoadLevel", "PlayLevel"})
                LiveProfilerHooks::BeginSample(sample);
        });
        commands.Add("Bench.Start", "Starts measuring", [this] { measures_ = true; });
        commands.Add("Bench.Stop", "Stops measuring", [this] { measures_ = false; });
    }

private:
    void FrameEnded() {
        if (picked_ && NodeTree::Current().Root().FindBelow<VisualBoard>()) {
            WaitForPixels();
            measured_.firstPicture = Since(*std::exchange(picked_, {}));
        }
        if (measures_) {
            WaitForPixels();
            if (began_) measured_.frames.push_back(Since(*began_));
            constexpr int framesBetweenPictures = 30;
            if (Renderer::Current() && measured_.frames.size() % framesBetweenPictures == 0)
                DrawAgain();
        }
        began_ = measures_ ? std::optional(Now()) : std::nullopt;
    }

    std::vector<const DrawList*> FindLists() {
        std::vector<const DrawList*> lists;
        for (const Camera* const camera : Camera::AllInOrder()) {
            seen_[camera].Collect(*camera);
            lists.push_back(&seen_[camera].Draw(*Renderer::Current()));
        }
        return lists;
    }

    void DrawAgain() {
        const auto cameras = Camera::AllInOrder();
        FindLists();  // fills the CPU's caches again, which drawing has emptied
        Span start = Now();
        const auto lists = FindLists();
        measured_.buildingLists.push_back(Since(start));
        WaitForPixels();
        start = Now();
        for (std::size_t i = 0; i < cameras.size(); ++i)
            Renderer::Current()->Draw(*lists[i], cameras[i]->target.get(), cameras[i]->clear,
                                      cameras[i]->background);
        WaitForPixels();
        measured_.drawingLists.push_back(Since(start));
        Keep(lists);
    }

    void Keep(const std::vector<const DrawList*>& lists) {
        std::vector<Triangles>& picture = measured_.pictures.emplace_back();
        for (const DrawList* const list : lists) {
            Triangles& kept = picture.emplace_back();
            for (Vertex v : list->Vertices()) {
                const Vector3 place = list->GetView().WorldToScreen({v.x, v.y, v.z});
                v.x = place.x;
                v.y = float(height) - place.y;
                KeepPage(int(v.page));
                kept.vertices.push_back(v);
            }
            kept.indices.assign(list->Indices().begin(), list->Indices().end());
        }
    }

    void KeepPage(int page) {
        if (measured_.pages.contains(page)) return;
        constexpr float size = Pages::size;
        const Target target(Pages::size, Pages::size);
        DrawList list;
        list.Start({Matrix::From({size / 2, size / 2, -1}),
                    Projection::Orthographic(size, size, 0, 2),
                    {0, 0, size, size}});
        list.Quad({0, 0, size, size}, {0, 0, 1, 1}, float(page));
        Renderer::Current()->Draw(list, &target);
        measured_.pages.emplace(page, target.Read());
    }

    Measured& measured_;
    std::map<const Camera*, VisibleList> seen_;
    bool measures_ = false;
    std::optional<Span> began_, picked_;
    Connection ended_;
};

enum class Pixels { No, Yes };

Measured PlayGame(Pixels pixels, std::vector<std::string> commands) {
    Measured result;
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    std::string folder = std::filesystem::temp_directory_path() / "shown-XXXXXX";
    if (!mkdtemp(folder.data())) throw std::runtime_error("Can't create a folder for the game");
    Options options;
    options.service = "none";
    options.width = width;
    options.height = height;
    options.step = 1 / 60.0;
    options.seed = 1;
    options.dataFolder = folder;
    if (pixels == Pixels::Yes) options.pictureFile = folder + "/end.png";
    options.headless = pixels == Pixels::No;
    options.commands = std::move(commands);
    {
        Host host({"Bench", "bench", "1", 1}, options);
        const Stopwatch stopwatch(host, result);
        RunGame(host);
    }
    std::filesystem::remove_all(folder);
    return result;
}

std::vector<std::string> PlayLevel(const std::string& name, const std::string& first = "Wait 0") {
    const std::string level = CONTENT_FOLDER "/levels/" + name;
    return {first,
            "Bench.Pick 12",
            "Board.Load \"" + level + ".json\" view=on",
            "Bench.Start",
            "Board.Play \"" + level + ".moves\"",
            "Bench.Stop"};
}

// A level with its whole screen: a view for the background, one for the board and one for what is
// around it. Level 9 begins with power pieces.
const Measured& MeasureLevel() {
    static const Measured measured =
        PlayGame(Pixels::Yes, {"Level 9", "Levels.Play", "Bench.Start", "Board.Swipe 4 2 5 2",
                               "Board.Settle", "Board.Swipe 2 3 3 3", "Board.Settle",
                               "Board.Detonate", "Board.Settle", "Bench.Stop"});
    return measured;
}

// The first level while its tutorial dims it, and the hand shows the move.
const Measured& MeasureTutorial() {
    static const Measured measured = PlayGame(
        Pixels::Yes, {"Tutorials.Enable on", "Levels.Play", "Bench.Start", "Wait 5", "Bench.Stop"});
    return measured;
}

// The feast with 26 moves left, on a board without holes.
const Measured& MeasureFeast() {
    static const Measured measured = PlayGame(
        Pixels::Yes,
        {"Level 55", "Levels.Play", "Levels.Win", "Wait 2", "Bench.Start", "Wait 9", "Bench.Stop"});
    return measured;
}

const Measured& MeasureGame() {
    static const Measured measured = PlayGame(Pixels::Yes, PlayLevel("busy"));
    return measured;
}

// A board with cloth, honey and dye, which all change.
const Measured& MeasureSurfaces() {
    static const Measured measured = PlayGame(Pixels::Yes, PlayLevel("surfaces"));
    return measured;
}

// Five icons of each item.
const Measured& MeasureRewards() {
    static const Measured measured = PlayGame(
        Pixels::Yes,
        {"View.Show Gallery/RewardGrid", "Bench.Start",
         "Rewards.Grid Inventory.Coin 50 Inventory.star 5 Inventory.Life 5 Inventory.BoosterBomb 5 "
         "Inventory.BoosterRocket 5 Inventory.BoosterMagic 5 Inventory.BoosterShuffle 5 "
         "Inventory.BoosterClearSingle 5",
         "Bench.Stop"});
    return measured;
}

// Ratios compare the mean. Frames in which nothing changes aren't drawn, so the median may be one
// of those.
void Show(benchmark::State& state, std::vector<Span> spans) {
    double all = 0;
    for (const Span& span : spans) all += span.cpuTime;
    for (auto _ : state) state.SetIterationTime(all / double(spans.size()));
    std::ranges::sort(spans, {}, &Span::wallTime);
    state.counters["median, ms"] = spans[spans.size() / 2].wallTime * 1000;
    state.counters["slowest of a hundred, ms"] = spans[spans.size() * 99 / 100].wallTime * 1000;
}

void ShownFrame(benchmark::State& state) { Show(state, MeasureGame().frames); }
void ListsOfFrame(benchmark::State& state) { Show(state, MeasureGame().buildingLists); }
void BareFrame(benchmark::State& state) { Show(state, MeasureGame().drawingLists); }

void SurfacesFrame(benchmark::State& state) { Show(state, MeasureSurfaces().frames); }
void BareSurfacesFrame(benchmark::State& state) { Show(state, MeasureSurfaces().drawingLists); }

void LevelFrame(benchmark::State& state) { Show(state, MeasureLevel().frames); }
void BareLevelFrame(benchmark::State& state) { Show(state, MeasureLevel().drawingLists); }

void TaughtFrame(benchmark::State& state) { Show(state, MeasureTutorial().frames); }
void BareTaughtFrame(benchmark::State& state) { Show(state, MeasureTutorial().drawingLists); }
void FeastFrame(benchmark::State& state) { Show(state, MeasureFeast().frames); }
// The frame that is slower than 99 out of 100.
void SlowFeastFrame(benchmark::State& state) {
    std::vector<Span> spans = MeasureFeast().frames;
    std::ranges::sort(spans, {}, &Span::cpuTime);
    Show(state, {spans[spans.size() * 99 / 100]});
}
void BareFeastFrame(benchmark::State& state) { Show(state, MeasureFeast().drawingLists); }

void FlyingFrame(benchmark::State& state) { Show(state, MeasureRewards().frames); }
void BareFlyingFrame(benchmark::State& state) { Show(state, MeasureRewards().drawingLists); }

void ProfiledFrame(benchmark::State& state) {
    static const Measured measured = PlayGame(Pixels::Yes, PlayLevel("busy", "Bench.Profile"));
    LiveProfilerEnabler::ForceEnable = false;
    Show(state, measured.frames);
}

void FrameWithoutPixels(benchmark::State& state) {
    static const Measured measured = PlayGame(Pixels::No, PlayLevel("busy"));
    Show(state, measured.frames);
}

void FloodFillOfColours(benchmark::State& state) {
    SeededRandom random(1);
    FloodFill::Bytes colours;
    for (unsigned char& colour : colours) colour = static_cast<unsigned char>(random.Range(0, 5));
    for (auto _ : state) {
        benchmark::DoNotOptimize(colours);
        benchmark::DoNotOptimize(FloodFill::Run(colours));
    }
}

void FirstPicture(benchmark::State& state) {
    Show(state, {PlayGame(Pixels::Yes, {"Bench.Pick 1"}).firstPicture});
}
void FirstPictureFromButton(benchmark::State& state) {
    Show(state, {PlayGame(Pixels::Yes, {"Bench.Play"}).firstPicture});
}

// ---------------------------------------------------------------- SDL's renderer
class SdlScreen {
public:
    explicit SdlScreen(const std::map<int, Bitmap>& pages) {
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
        window_ = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
        renderer_ = SDL_CreateRenderer(window_, -1, 0);
        const auto covers = SDL_ComposeCustomBlendMode(
            SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
            SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
        for (const auto& [page, image] : pages) {
            SDL_Texture*& texture = textures_[page];
            texture = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ABGR8888,
                                        SDL_TEXTUREACCESS_STATIC, image.width, image.height);
            SDL_UpdateTexture(texture, nullptr, image.pixels.data(), image.width * 4);
            SDL_SetTextureBlendMode(texture, covers);
        }
    }
    ~SdlScreen() {
        SDL_DestroyRenderer(renderer_);
        SDL_DestroyWindow(window_);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    SdlScreen(const SdlScreen&) = delete;

    void Draw(const std::vector<Triangles>& picture) {
        SDL_RenderClear(renderer_);
        for (const auto& [vertices, indices] : picture)
            for (std::size_t first = 0, end = 0; first < indices.size(); first = end) {
                const auto pageAt = [&](std::size_t i) {
                    return int(vertices[std::size_t(indices[i])].page);
                };
                while (end < indices.size() && pageAt(end) == pageAt(first)) ++end;
                constexpr int stride = sizeof(Vertex);
                const Vertex& v = vertices[0];
                SDL_RenderGeometryRaw(renderer_, textures_.at(pageAt(first)), &v.x, stride,
                                      reinterpret_cast<const SDL_Color*>(&v.colour), stride, &v.u,
                                      stride, int(vertices.size()), &indices[first],
                                      int(end - first), sizeof(int));
            }
        Uint32 pixel = 0;
        const SDL_Rect one{0, 0, 1, 1};
        SDL_RenderReadPixels(renderer_, &one, SDL_PIXELFORMAT_ABGR8888, &pixel, 4);
    }

private:
    SDL_Window* window_;
    SDL_Renderer* renderer_;
    std::map<int, SDL_Texture*> textures_;
};

void SdlFrame(benchmark::State& state) {
    static const std::vector<Span> times = [] {
        SdlScreen screen(MeasureGame().pages);
        std::vector<Span> spans;
        for (const auto& picture : MeasureGame().pictures) {
            screen.Draw(picture);  // uploads the pages
            const Span start = Now();
            screen.Draw(picture);
            spans.push_back(Since(start));
        }
        return spans;
    }();
    Show(state, times);
}

BENCHMARK(ShownFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(ListsOfFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(BareFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(SurfacesFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(BareSurfacesFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(LevelFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(BareLevelFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(TaughtFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(BareTaughtFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(FeastFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(SlowFeastFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(BareFeastFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(FlyingFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(BareFlyingFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(ProfiledFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(FrameWithoutPixels)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(FloodFillOfColours);
BENCHMARK(SdlFrame)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(FirstPicture)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(FirstPictureFromButton)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
}  // namespace

const std::vector<Ratio> ratios{
    {"a frame of a busy level against drawing only its quads", "ShownFrame/manual_time",
     "BareFrame/manual_time", 1.5},
    {"a frame with cloth, honey and dye against drawing only its quads",
     "SurfacesFrame/manual_time", "BareSurfacesFrame/manual_time", 1.5},
    {"a frame of a level's whole screen against drawing only its quads", "LevelFrame/manual_time",
     "BareLevelFrame/manual_time", 1.5},
    {"a frame of a level under a tutorial's veil against drawing only its quads",
     "TaughtFrame/manual_time", "BareTaughtFrame/manual_time", 1.5},
    {"a frame of the last feast against drawing only its quads", "FeastFrame/manual_time",
     "BareFeastFrame/manual_time", 1.5},
    {"the slowest of a hundred frames of that feast against the same quads",
     "SlowFeastFrame/manual_time", "BareFeastFrame/manual_time", 3},
    {"a frame with forty flying rewards against drawing only its quads", "FlyingFrame/manual_time",
     "BareFlyingFrame/manual_time", 1.5},
    {"a frame of a busy level with all profiler samples open against one without",
     "ProfiledFrame/manual_time", "ShownFrame/manual_time", 1.25},
    // Without pixels, the rest of the game is measured: its animations, its fibers and what they
    // check, and a board that changes little in most ticks. The flood fill is so short that its
    // time varies by half between machines.
    {"a frame of a busy level without pixels against a flood fill",
     "FrameWithoutPixels/manual_time", "FloodFillOfColours", 250},
    {"finding what there is to draw against a flood fill", "ListsOfFrame/manual_time",
     "FloodFillOfColours", 1100},
    {"those quads against SDL_Renderer", "BareFrame/manual_time", "SdlFrame/manual_time", 1}};
