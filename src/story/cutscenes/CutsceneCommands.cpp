/*
 * Adds a console command that plays a scene frame by frame and prints the phases of its records.
 * Play checks its numbers, lets LoadScene fetch the scene from a file or through the factory, and
 * then steps the scene's fiber itself. While it does so, events of the scene drive the frame
 * counter and the output.
 */
#include "CutsceneCommands.h"

#include "CutsceneAsset.h"
#include "CutsceneSystem.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/records/kinds.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "story/transitions/ITransitionController.h"

namespace {
// In frame 12, record 3 prints "12 run 3" and the id of its kind when its phase becomes Run.
void PrintPhase(int frame, ActionPhase moment, const ActionRun& run) {
    PrintLine(Format("{0} {1} {2} {3}", frame, ToLower(NameOfChoice(moment)), run.number,
                     Kinds<ActionData>::IdOf(run.data)));
}

// The asset lives only in this function; the scene keeps the parsed document. The file's path
// serves as the name in error messages, and the scene's Id stays empty.
CutsceneResult CreateSceneFromFile(const std::string& file, const CutsceneFactory& factory) {
    auto text = FileSystem::ReadAllText(file);
    if (!text) return {nullptr, CutsceneFailure::NoSuchScene, std::move(text.error())};
    CutsceneAsset asset(file, std::move(*text));
    return factory.Create(asset);
}
}  // namespace

// The parameters are values, because the routine may outlive the expression that starts it. The
// factory is only pointed to and must exist until the routine ends.
Routine LoadScene(CutsceneFactory* factory, std::string idOrFile,
                  EnumeratorResult<CutsceneResult> result) {
    if (idOrFile.ends_with(".json"))
        result.value = CreateSceneFromFile(idOrFile, *factory);
    else
        co_yield factory->CreateFromId(std::move(idOrFile), result);
}

CutsceneCommands::CutsceneCommands(Commands& commands, CutsceneFactory& factory,
                                   ISkipController& skipController,
                                   ITransitionController& transitions)
    : commands_(commands),
      factory_(factory),
      skipController_(skipController),
      transitions_(transitions) {
    commands.Add("Cutscene.Play",
                 "Plays a scene by its id or from a file, and prints what each record does in "
                 "which frame. The skip button is pressed before the frame \"skip\"; \"from\" is "
                 "the number of records to rush through first",
                 {{"scene"}, {"skip"}, {"from"}},
                 [this](std::string scene, std::optional<int> skip, std::optional<int> from) {
                     return Play(std::move(scene), skip, from);
                 });
}

Routine CutsceneCommands::Play(std::string scene, std::optional<int> skip,
                               std::optional<int> from) {
    // A number that wasn't given counts as 0 and passes, so *number is only read when there is
    // one.
    for (const auto& number : {skip, from})
        if (number.value_or(0) < 0) {
            commands_.Fail(Format("{0} is below 0", *number));
            co_return;
        }
    EnumeratorResult<CutsceneResult> result;
    co_yield LoadScene(&factory_, std::move(scene), result);
    const std::shared_ptr<Cutscene> cutscene = result.value.scene;
    if (!cutscene) {
        commands_.Fail(result.value.problem);
        co_return;
    }
    cutscene->StartAtIndex = from.value_or(-1);

    // Asked before the scene plays, so that a curtain which was already there isn't removed at the
    // end.
    const bool wasCovered = transitions_.HasActiveTransitionView();
    int frame = 0;  // frames since the first record was reached
    bool hasBegun = false;
    const Connection reached =
        cutscene->CurrentActionChanged.Connect([&hasBegun] { hasBegun = true; });
    const Connection moves = cutscene->ActionPhaseChanged.Connect(
        [&frame](ActionPhase moment, const ActionRun& run) { PrintPhase(frame, moment, run); });
    // The loop below steps this fiber, so prompts, the counter and the skip button have their
    // fixed place between two steps.
    const auto player = std::make_shared<Fiber>(cutscene->Run(), FiberBucket::Manual);
    // Ends the scene even if this routine is stopped halfway. The lambda shares ownership, so the
    // fiber still exists by then.
    co_yield OnExit([player] { player->Terminate(); });
    // The counter stays at 0 until the first record is reached. The step that reaches it prints 0,
    // and the next ones print 1, 2 and so on. With skip at 3, the counter becomes 3 after the step
    // that printed 2, so the button is pressed just before the step that prints 3. A skip that
    // wasn't given equals no frame.
    for (; player->Step(); co_yield NextStep) {
        if (answerOpenPrompts) answerOpenPrompts();
        frame += hasBegun;
        if (hasBegun && frame == skip) skipController_.RequestSkip();
    }
    // Many scenes end behind a curtain, which their caller has to open.
    if (!wasCovered) co_yield transitions_.RemoveAllTransitionViews(Animate::Yes);
}
