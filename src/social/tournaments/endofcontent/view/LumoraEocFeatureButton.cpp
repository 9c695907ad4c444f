#include "LumoraEocFeatureButton.h"

#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "level/next/IMainProgressionModel.h"
#include "social/tournaments/endofcontent/LumoraEocTournamentSystem.h"
#include "ui/toolkit/languages/L.h"

namespace tournaments {
void LumoraEocTournamentFeatureButton::Members(MemberList& m) {
    m("rank", rank_);
    m("rankValue", rankValue_);
    m("pulse", pulse_, "Plays \"Pulse\"");
}

void LumoraEocTournamentFeatureButton::Actions(ActionList& a) {
    a("InvokeButtonClicked", [this] {
        if (AllowsInput) Clicked.Raise();
    });
}

void LumoraEocTournamentFeatureButton::ShowRank(int rank) {
    rank_->SetActive(true);
    rankValue_->Set(std::to_string(rank));
    const int before = std::exchange(shownRank_, rank);
    if (before > 0 && before != rank) pulse_->Play("Pulse");
}

// ---------------------------------------------------------------- what it shows
template <class... Events>
static std::vector<Connection> ConnectToAll(std::function<void()> call, Events&... events) {
    std::vector<Connection> connections;
    (connections.push_back(events.Connect([call](const auto&...) { call(); })), ...);
    return connections;
}

// What takes the points shows the place before them until they have landed.
LumoraEocTournamentFeatureButtonController::LumoraEocTournamentFeatureButtonController(
    LumoraEocTournamentFeatureButton& featureButton, const Services& services, int& lastPlace)
    : featureButton_(featureButton), s_(services), lastPlace_(lastPlace) {
    const auto update = [this] { UpdateState(); };
    if (featureButton.AllowsInput) {
        LumoraEocTournamentSystem& system = s_.system;
        changes_ = ConnectToAll(
            update, s_.mainProgression.ProgressChanged, system.activation.FeatureActivated,
            system.activation.FeatureDeactivated, system.progression.Progressed,
            system.shownProgress.LeaderboardShown, system.updater.LeaderboardChanged);
        changes_.push_back(featureButton.Clicked.Connect([this] { s_.startFlow(); }));
        UpdateState();
        return;
    }
    changes_ = ConnectToAll(update, featureButton.PointsLanded);
    if (lastPlace_ > 0)
        featureButton.ShowRank(lastPlace_);
    else
        featureButton.HideRank();
}

int LumoraEocTournamentFeatureButtonController::Place() const {
    const LumoraEocTournamentSystem& system = s_.system;
    if (!system.activation.HasJoinedTournament()) return 0;
    const auto board = system.updater.MostRecentLeaderboard();
    return board ? board->GetUserIndex() + 1 : system.shownProgress.LastShownLeaderboardRank();
}

void LumoraEocTournamentFeatureButtonController::UpdateState() {
    if (!featureButton_) return;
    if (!s_.system.activation.HasActiveFeature()) return featureButton_->Owner().SetActive(false);
    lastPlace_ = Place();
    if (lastPlace_ > 0)
        featureButton_->ShowRank(lastPlace_);
    else
        featureButton_->HideRank();
}

// ---------------------------------------------------------------- on the main screen
FeatureSideButtonInstance* LumoraEocTournamentFeatureButtonFactory::CreateInstance(Node& parent) {
    Node& button = parent.Add(assets_.Get().CreateTournamentFeatureButton());
    button.name = Id();
    return button.Find<LumoraEocTournamentFeatureButton>();
}

std::string LumoraEocTournamentTimer::CustomLabel() const { return L::Get("Finished"); }
}  // namespace tournaments
