// The views and the button of a feature that opens at a level. They may need downloading first.
#pragma once
#include <string>

class Node;
class ProgressionFeatureButton;
class ProgressionFeatureInfoView;
class ProgressionFeatureIntroView;

struct IProgressionFeatureAssets {
    virtual ~IProgressionFeatureAssets() = default;
    virtual bool AreAssetsAvailable() const = 0;  // only create the views below if this is true
    // True if the assets of the next run are also here. That run may have another theme.
    virtual bool ArePrerequisitesResolved() const = 0;
    virtual ProgressionFeatureIntroView& CreateIntroView() = 0;
    virtual ProgressionFeatureInfoView& CreateInfoView() = 0;
    virtual ProgressionFeatureButton& CreateFeatureButton(Node& parent) = 0;
    // The button's file. It changes with the theme, and with a newer version of the theme.
    virtual std::string GetFeatureButtonPath() const = 0;
};
