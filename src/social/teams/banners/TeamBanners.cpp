/*
 * Looks up banners in the list from GetAllBanners, which TeamBanners reads from the current
 * templates at each call.
 */
#include "TeamBanners.h"

#include "engine/draw/picture.h"
#include "engine/node/templates.h"

#include <algorithm>

namespace teams {
void TeamBanner::Members(MemberList& m) {
    m("id", id);
    m("icon", icon);
}

void TeamBannerContent::Members(MemberList& m) { m("banners", banners); }

const TeamBanner* ITeamBanners::GetBanner(std::string_view id) const {
    const std::vector<TeamBanner>& all = GetAllBanners();
    const auto found = std::ranges::find(all, id, &TeamBanner::id);
    // Points into the list itself, so the pointer is only good while that list stays unchanged.
    return found == all.end() ? nullptr : &*found;
}

std::string ITeamBanners::GetDefaultBannerId() const {
    const std::vector<TeamBanner>& all = GetAllBanners();
    // Empty if there are no banners.
    return all.empty() ? "" : all.front().id;
}

const std::vector<TeamBanner>& TeamBanners::GetAllBanners() const {
    return Templates::Current().GetData<TeamBannerContent>(TeamBannerContent::path).banners;
}
}  // namespace teams
