#include "alert.h"

#include "engine/canvas/button.h"
#include "engine/node/node.h"
#include "engine/node/templates.h"
#include "host.h"
#include "shown_template.h"

#include <cstdio>

static Button& ButtonOf(Node& view, const char* name) {
    return *view.FindNodes(name).at(0)->Find<Button>();
}

Alert::Alert(const std::string& title, const std::string& message, const std::string& firstButton,
             const std::string& secondButton) {
    Node* const view = Host::Current().HasWindow() ? ShowTemplate("ui/Alert") : nullptr;
    if (!view) {
        std::fprintf(stderr, "%s: %s\n", title.c_str(), message.c_str());
        answer_ = 0;
        return;
    }
    view_ = view;
    keys_.emplace();
    Templates::Current().Set(*view, Json::Table({{"title", title},
                                                 {"text", message},
                                                 {"first", firstButton},
                                                 {"second", secondButton}}));
    Button &first = ButtonOf(*view, "First"), &second = ButtonOf(*view, "Second");
    first_ = first.Clicked.Connect([this] { Press(0); });
    second_ = second.Clicked.Connect([this] { Press(1); });
    second.Owner().SetActive(!secondButton.empty());
}

Alert::~Alert() { Close(0); }

bool Alert::IsAnswered() {
    if (keys_ && (*keys_)[Key::Escape].wentDown) Close(0);
    return answer_ >= 0;
}

void Alert::Press(int button) {
    isPressed_ = true;
    Close(button);
}

void Alert::Close(int answer) {
    if (answer_ >= 0) return;
    answer_ = answer;
    keys_.reset();
    if (view_) view_->Scene().Destroy();
}
