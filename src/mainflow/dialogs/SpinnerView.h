// A spinner with a few words that say what the player is waiting for.
#pragma once
#include "engine/canvas/text.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/stack/IWaitingView.h"

class SpinnerView : public GenericView, public IWaitingView {
public:
    void Members(MemberList& m) override {
        m("spinner", spinner_);
        m("text", loadingLabel_);
    }
    bool AwaitsAnswer() const override { return false; }
    void StartSpinner() { spinner_->SetActive(true); }
    void UpdateMessage(std::string message) { loadingLabel_->Set(std::move(message)); }

private:
    Ref<Node> spinner_;
    Ref<Text> loadingLabel_;
};
