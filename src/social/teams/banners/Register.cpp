/*
 * Makes TeamBanners available from the container as ITeamBanners, and registers the widget by name
 * and the banner content by its path.
 */
#include "TeamBanners.h"
#include "TeamInfoWidget.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterTeamBanners(Container& c) {
    c.AddClass<teams::TeamBanners>("TeamBannersSystemBuilder").As<teams::ITeamBanners>();
}

void RegisterTeamBannerClasses() {
    RegisterComponent<teams::TeamInfoWidget>("TeamInfoWidget");
    RegisterData<teams::TeamBannerContent>(teams::TeamBannerContent::path);
}
