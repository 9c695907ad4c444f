/*
 * Declares the table of people who write messages, and the controller that scenes use to show
 * them. The controller looks up a speaker's id in the table, takes the name from there and passes
 * it to its view.
 */
#pragma once
#include "IStoryTextMessageViewController.h"
#include "StoryTextMessageActions.h"
#include "engine/node/object.h"

class StoryTextMessageView;
struct IViewStack;

// Somebody who can write messages, with the name that players read.
struct StoryTextMessageCharacter {
    std::string name, id;
    void Members(MemberList& m);
};

struct StoryTextMessageCharacters {
    static constexpr const char* path = "StoryTextMessages/StoryTextMessageCharacters";
    std::vector<StoryTextMessageCharacter> characters;

    void Members(MemberList& m) { m("characters", characters); }
    // The pointer leads into characters, so it's only valid until that list changes.
    const StoryTextMessageCharacter* FindCharacter(const std::string& id) const;  // or null
};

class StoryTextMessageViewController final : public IStoryTextMessageViewController {
public:
    explicit StoryTextMessageViewController(IViewStack& viewStack) : viewStack_(viewStack) {}

    Routine ShowView() override;
    Routine ShowMessage(const StoryTextMessageActionData& data, bool waitForTap) override;
    Routine CloseView() override;
    void CleanUp() override;
    void OnSkip() override;
    bool WaitsForTap() const override;

private:
    IViewStack& viewStack_;
    // Null while no view exists.
    Ref<StoryTextMessageView> viewInstance_;
};
