#include "VideoCommands.h"

#include "FullScreenVideoClientViewController.h"
#include "Subtitles.h"
#include "engine/video/film_player.h"
#include "foundation/console/commands.h"
#include "foundation/flows/flow.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>

namespace {
// Films are played by a flow, so that a restart ends them.
struct PlayingFilmFlow final : IFlow {
    explicit PlayingFilmFlow(Routine playing) : playing(std::move(playing)) {}
    Routine Run() override { return playing; }
    const Routine playing;
};

struct PlayingFilm {
    const FilmPlayer* player = nullptr;
    const ISubtitleDisplay* subtitles = nullptr;
};

PlayingFilm FindFilm(const IViewStack& stack) {
    for (const Ref<IView>& view : stack.ViewsFromTop())
        for (const FilmPlayer* const player : view->Root().FindAllBelow<FilmPlayer>())
            if (player->IsPlaying()) return {player, view->Root().Find<ISubtitleDisplay>()};
    return {};
}
}  // namespace

VideoCommands::VideoCommands(Commands& commands,
                             IFullScreenVideoClientViewControllerFactory& factory,
                             IFlowStack& flowStack, IViewStack& viewStack)
    : commands_(commands), factory_(factory), flowStack_(flowStack), viewStack_(viewStack) {
    commands.Add(
        "Video.Play",
        "Plays a full-screen film, as scenes do. The next command runs once the film has begun",
        {{"id"}, {"subtitles"}}, [this](std::string id, std::optional<std::string> subtitles) {
            return Play(std::move(id), std::move(subtitles));
        });
    commands.Add("Video.Print", "Prints the time and the subtitle of the current film",
                 [this] { Print(); });
}

Routine VideoCommands::Play(std::string id, std::optional<std::string> subtitlesPath) {
    const Subtitles* const subtitles = subtitlesPath ? FindSubtitles(*subtitlesPath) : nullptr;
    if (subtitlesPath && !subtitles) {
        commands_.Fail(Format("There are no subtitles \"{0}\"", *subtitlesPath));
        co_return;
    }
    if (FindFilm(viewStack_).player) {
        commands_.Fail("Another film is still playing");
        co_return;
    }
    flowStack_.Push(
        std::make_shared<PlayingFilmFlow>(factory_.CreateController().PlayVideo(id, subtitles)));
    while (!FindFilm(viewStack_).player) {
        if (!flowStack_.IsFlowInStack<PlayingFilmFlow>()) {
            commands_.Fail(Format("The film \"{0}\" can't be played: see the log", id));
            co_return;
        }
        co_yield NextStep;
    }
}

void VideoCommands::Print() const {
    const auto [player, subtitles] = FindFilm(viewStack_);
    PrintLine(player ? Format("video {0:F2} of {1:F2}", player->Time(), player->Length())
                     : "video -");
    std::string text = subtitles ? subtitles->Text() : "";
    std::ranges::replace(text, '\n', ' ');
    PrintLine("subtitle " + (text.empty() ? "-" : text));
}
