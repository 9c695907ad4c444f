/*
 * Fills the places of a template with a team's data, skipping text places that the template lacks,
 * and swaps between the banner picture and its replacement.
 */
#include "TeamInfoWidget.h"

#include "TeamBanners.h"
#include "cloud/profiles/NameToShow.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "engine/text/text_marks.h"
#include "foundation/text/format.h"
#include "social/teams/Team.h"
#include "ui/languages/L.h"

namespace teams {
void TeamInfoWidget::Members(MemberList& m) {
    m("banner", banner_);
    m("noBanner", noBanner_, "Shown instead if there is no banner");
    m("name", name_);
    m("description", description_);
    m("type", type_);
    m("requiredLevel", requiredLevel_);
    m("memberCount", memberCount_);
}

static void Write(const Ref<Text>& place, const std::string& text) {
    if (place) place->Set(text);
}

void TeamInfoWidget::Show(const Team& team) const {
    Write(name_, NameToShow(team.Name()));
    Write(description_, EscapeMarks(team.Description()));
    Write(type_, team.IsClosed() ? L::Get("Closed", "team") : L::Get("Open", "team"));
    Write(requiredLevel_, std::to_string(team.RequiredLevelHumanNumber()));
    Write(memberCount_, Format("{0}/{1}", team.MemberCount(), TeamData::MAX_MEMBER_COUNT));
    ShowBanner(team.Banner());
}

void TeamInfoWidget::ShowBanner(const std::string& bannerId) const {
    // The pointer outlives the temporary TeamBanners, because it refers to the list in the
    // templates.
    const TeamBanner* const banner = TeamBanners().GetBanner(bannerId);
    if (banner) banner_->picture = banner->icon;
    // Active if the pointer isn't null. Without a banner, the old picture stays set but its node
    // is hidden. Unlike the other places, banner_ is used without a check, so the template must
    // have it.
    banner_->Owner().SetActive(banner);
    if (noBanner_) noBanner_->SetActive(!banner);
}
}  // namespace teams
