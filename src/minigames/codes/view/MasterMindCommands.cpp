/*
 * Console commands and a debug panel for trying out the button box. The constructor registers
 * them, and they act on the same model as the game, so what they change is saved like a player's
 * move. The commands that change or open something first ask IsActive(), which reports a failure
 * if there is no run. Print() writes the state as short lines of words and numbers.
 */
#include "MasterMindFeature.h"
#include "engine/panels/panels.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "liveops/progression/ProgressionFeatureButtonFlow.h"
#include "minigames/codes/MasterMindModel.h"

MasterMindCommands::MasterMindCommands(Commands& commands, const MasterMindFeature& feature,
                                       const MasterMindFlowServices& services,
                                       IFlowStack& flowStack)
    : commands_(commands),
      feature_(feature),
      services_(services),
      flowStack_(flowStack),
      panel_(Panels::Add("Button box", [this] { DrawPanel(); })) {
    commands_.Add("MasterMind.Energy", "Set MM Energy", {{"energy"}}, [this](int energy) {
        if (IsActive()) services_.model.SetEnergy(energy);
    });
    commands_.Add("MasterMind.Stage", "Set MM Stage", {{"stage"}}, [this](int stage) {
        // People count stages from 1 and the model from 0. With 3 stages, 4 becomes index 3, which
        // means that all are done.
        if (IsActive()) services_.model.SetStage(stage - 1);
    });
    commands_.Add("MasterMind.Open", "Opens the button box, as its button does",
                  [this] { Open(); });
    commands_.Add("MasterMind.Print",
                  "Prints the run, its stage, the thread, the row and the answers",
                  [this] { Print(); });
}

bool MasterMindCommands::IsActive() const {
    if (services_.setup.RunId().empty()) commands_.Fail("There is no run of the button box now");
    return !services_.setup.RunId().empty();
}

void MasterMindCommands::Open() const {
    if (!IsActive()) return;
    // The button's flow is checked too, since it can run the play flow itself, and a second box on
    // top would work on the same saved state.
    if (flowStack_.IsFlowInStack<MasterMindPlayFlow>() ||
        flowStack_.IsFlowInStack<ProgressionFeatureButtonFlow>())
        return commands_.Fail("The button box is already open");
    flowStack_.Push(feature_.CreatePlayFlow());
}

static std::string SlotsOf(const MasterMindModel& model) {
    std::string slots;
    // A row with colour 3, a gap and colour 1 gives " 3 - 1".
    for (const auto& slot : model.CurrentGuess())
        slots += slot ? Format(" {0}", slot->Color) : " -";
    return slots;
}

static std::string TextOf(const MasterMindGuessResult& guess) {
    std::string colors, answers;
    for (const int color : guess.Colors) colors += Format(" {0}", color);
    // The answers follow the colours in the same order, so " 3 0 right wrong" means that 3 is in
    // its place and 0 isn't.
    for (const bool isRight : guess.ColorMatches) answers += isRight ? " right" : " wrong";
    return colors + answers;
}

void MasterMindCommands::Print() const {
    const MasterMindModel& box = services_.model;
    // Having no run is a normal answer here, so this doesn't use IsActive(), which would make the
    // command fail.
    if (services_.setup.RunId().empty()) return PrintLine("run none");
    PrintLine(Format("run {0} {1}", services_.setup.RunId(), services_.setup.GetSecondsLeft()));
    // Before the first visit the stage is -1, which is printed as stage 1.
    PrintLine(
        box.AreAllStagesComplete()
            ? "stage done"
            : Format("stage {0} of {1}", std::max(0, box.CurrentStage()) + 1, box.NumStages()));
    PrintLine(Format("thread {0}", box.Energy()));
    PrintLine("slots" + SlotsOf(box));
    for (const MasterMindGuessResult& guess : box.CurrentGuesses())
        PrintLine("guess" + TextOf(guess));
}

void MasterMindCommands::DrawPanel() const {
    MasterMindModel& box = services_.model;
    // Asks for the run directly, because IsActive() reports a failed command and drawing a panel
    // isn't one.
    if (services_.setup.RunId().empty()) return Panels::Text("There is no run now");
    Panels::Text(Format("{0} threads", box.Energy()));
    if (Panels::Button("Energy++")) box.SetEnergy(box.Energy() + 1);
    if (Panels::Button("Energy--")) box.SetEnergy(box.Energy() - 1);
    if (Panels::Button("Energy = 0")) box.SetEnergy(0);
    if (Panels::Button("Energy = 999")) box.SetEnergy(999);
}
