// The banners that teams can choose from. Teams store the id.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct Picture;

namespace teams {
struct TeamBanner {
    std::string id;
    const Picture* icon = nullptr;
    void Members(MemberList& m);
};

struct TeamBannerContent {
    static constexpr auto path = "TeamFundamentals/TeamBannerContent";
    std::vector<TeamBanner> banners;  // in the order of display; the first is the default
    void Members(MemberList& m);
};

struct ITeamBanners {
    virtual ~ITeamBanners() = default;
    virtual const std::vector<TeamBanner>& GetAllBanners() const = 0;
    const TeamBanner* GetBanner(std::string_view id) const;  // null if unknown
    std::string GetDefaultBannerId() const;
};

struct TeamBanners final : ITeamBanners {
    const std::vector<TeamBanner>& GetAllBanners() const override;
};
}  // namespace teams
