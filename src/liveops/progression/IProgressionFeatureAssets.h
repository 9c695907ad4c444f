// What a feature that opens at a level shows. It may have to be fetched first.
#pragma once

class Node;
class ProgressionFeatureButton;
class ProgressionFeatureInfoView;
class ProgressionFeatureIntroView;

struct IProgressionFeatureAssets {
    virtual ~IProgressionFeatureAssets() = default;
    virtual bool AreAssetsAvailable() const = 0;  // all else may only be asked for then
    virtual ProgressionFeatureIntroView& CreateIntroView() = 0;
    virtual ProgressionFeatureInfoView& CreateInfoView() = 0;
    virtual ProgressionFeatureButton& CreateFeatureButton(Node& parent) = 0;
};
