// What a feature that opens at a level shows. It may have to be fetched first.
#pragma once
#include <string>

class Node;
class ProgressionFeatureButton;
class ProgressionFeatureInfoView;
class ProgressionFeatureIntroView;

struct IProgressionFeatureAssets {
    virtual ~IProgressionFeatureAssets() = default;
    virtual bool AreAssetsAvailable() const = 0;  // all below may only be asked for then
    // Also what the run needs that can begin now: it may have another look.
    virtual bool ArePrerequisitesResolved() const = 0;
    virtual ProgressionFeatureIntroView& CreateIntroView() = 0;
    virtual ProgressionFeatureInfoView& CreateInfoView() = 0;
    virtual ProgressionFeatureButton& CreateFeatureButton(Node& parent) = 0;
    // Where that is made from: another theme and a newer version of this one have another place.
    virtual std::string PathOfFeatureButton() const = 0;
};
