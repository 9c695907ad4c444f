#include "FullScreenVideoAction.h"

#include "FullScreenVideoClientViewController.h"
#include "Subtitles.h"
#include "foundation/fibers/fiber_helper.h"

// A skip ends the film's routine at once, together with everything that it has started.
Routine FullScreenVideoActionLogic::Run(const FullScreenVideoActionData& data, ActionRun& run) {
    if (run.isSkipping) co_return;
    const std::string film = data.HDFromResources.value_or(""),
                      words = data.SubtitlesFromResources.value_or("");
    const Subtitles* const subtitles = words.empty() ? nullptr : FindSubtitles(words);
    const auto controller = clientViewControllerFactory_.CreateController();
    co_yield FiberHelper::RunWhile(film.empty()
                                       ? controller.PlayVideo(data.HDVideoId, subtitles)
                                       : controller.PlayVideoFromResources(film, subtitles),
                                   [&film = run.State<Film>()] { return !film.isSkipped; });
}
