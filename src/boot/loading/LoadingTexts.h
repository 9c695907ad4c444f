// The friendly lines on loading screens, and the component that shows one after another.
#pragma once
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"

#include <string>
#include <vector>

class LoadingProgressTextDatabase {
public:
    static constexpr const char* path = "LoadingProgress/LoadingProgressTextDatabase";

    void Members(MemberList& m);
    void OnMembersRead();  // throws if the list is empty

    std::string DownloadingUpdatesText() const;
    const std::string& NormalProgressBarText() const { return normalProgressBarText_; }
    std::string GetGenericLoadingText() const;  // a random one

private:
    std::string downloadingUpdatesText_ = "Downloading Updates {0}/{1}    {2}%";
    std::string normalProgressBarText_ = "{0}%";
    std::vector<std::string> loadingProgressTextPool_;
};

// Changes the text on its node every few seconds.
class GenericLoadingTextWidget : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { fiber_.Start(ChangeText()); }
    void OnUpdate() override { fiber_.Step(); }

private:
    Routine ChangeText();

    float updateFrequencyMin_ = 1, updateFrequencyMax_ = 4;
    Fiber fiber_{FiberBucket::Manual};
};
