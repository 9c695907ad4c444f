/*
 * Maps the id of a prop variation to the id of its bundle, using two parallel lists, the second of
 * which holds indices into bundleIds_.
 */
#include "PropBundleIdDatabase.h"

#include <algorithm>

void PropBundleIdDatabase::Members(MemberList& m) {
    m("propVariationIDs", propVariationIDs_);
    m("propVariationBundleIndices", propVariationBundleIndices_);
    m("bundleIds", bundleIds_);
}

void PropBundleIdDatabase::AddID(std::string propVariationId, const std::string& bundleId) {
    const auto found = std::ranges::find(bundleIds_, bundleId);
    propVariationIDs_.push_back(std::move(propVariationId));
    // A bundle that isn't listed yet gets the index at which it's appended next: with two bundles
    // stored, a third gets 2.
    propVariationBundleIndices_.push_back(int(found - bundleIds_.begin()));
    if (found == bundleIds_.end()) bundleIds_.push_back(bundleId);
}

const std::string& PropBundleIdDatabase::TryGetEpisodeID(const std::string& propVariationId) const {
    static const std::string none;
    // Searches backwards, so the entry added last wins for a duplicate id.
    for (std::size_t i = std::min(propVariationIDs_.size(), propVariationBundleIndices_.size());
         i-- > 0;)
        if (propVariationIDs_[i] == propVariationId) {
            const auto index = std::size_t(propVariationBundleIndices_[i]);
            return index < bundleIds_.size() ? bundleIds_[index] : none;
        }
    return none;
}
