/*
 * Adds one row for each registered feature type, with the type as both its name and the key for
 * its countdown.
 */
#include "FeatureGallery.h"

#include "liveops/features/IFeatureManager.h"

void FeatureGallery::Members(MemberList& m) {
    m("rows", rows_);
    m("row", row_);
}

void FeatureGallery::Inject(const IFeatureManager& features) {
    for (const IFeatureTypeHandler* const handler : features.GetAllFeatureHandlers()) {
        const std::string_view type = handler->FeatureType();
        row_.Copy(*rows_, Json::Table({{"name", type}, {"featureType", type}}));
    }
}
