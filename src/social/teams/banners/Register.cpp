#include "TeamBanners.h"
#include "boot/di/Container.h"
#include "engine/node/content_check.h"

void RegisterTeamBanners(Container& c) {
    c.AddClass<teams::TeamBanners>("TeamBannersSystemBuilder").As<teams::ITeamBanners>();
}

void RegisterTeamBannerClasses() {
    RegisterData<teams::TeamBannerContent>(teams::TeamBannerContent::path);
}
