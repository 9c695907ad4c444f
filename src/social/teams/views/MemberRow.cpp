#include "MemberRow.h"

#include "cloud/profiles/PersonRow.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "social/teams/banners/TeamInfoWidget.h"

namespace teams {
void MemberRow::Members(MemberList& m) {
    m("person", person_);
    m("level", level_);
    m("place", rank_);
    m("leader", leaderBadge_);
    m("thimble", thimble_);
    m("ground", background_);
    m("thimbles", thimbleColours_, "Colours for the first places, then for all others");
    m("own", ownColour_, "Background colour of the player's own row");
}

void MemberRow::Show(const TeamUser& member, int place, bool isMine) const {
    person_->Show(member.Name(), member.Avatar());
    level_->Set(std::to_string(member.HumanLevel()));
    rank_->Set(std::to_string(place + 1));
    leaderBadge_->SetActive(member.IsTeamOwner());
    thimble_->colour = thimbleColours_.at(std::min(std::size_t(place), thimbleColours_.size() - 1));
    background_->colour = isMine ? ownColour_ : Colour();
}

std::shared_ptr<RowList<TeamUser>> MemberRows(TeamListWidget& list, std::string myProfileId) {
    return std::make_shared<RowList<TeamUser>>(
        list, [](const TeamUser&) { return "TeamMainAssets/ListEntries/MemberEntry"; },
        [me = std::move(myProfileId)](Node& row, const TeamUser& member, int place) {
            row.Find<MemberRow>()->Show(member, place, member.Id() == me);
        });
}

std::shared_ptr<RowList<Team>> TeamRows(TeamListWidget& list, std::string path) {
    return std::make_shared<RowList<Team>>(
        list, [path = std::move(path)](const Team&) { return path; },
        [](Node& row, const Team& team, int) { row.Find<TeamInfoWidget>()->Show(team); });
}
}  // namespace teams
