// The films that the town has made about itself. Each is a template with a clip of three seconds,
// after which its picture stays.
#pragma once
#include "engine/node/node.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"

#include <vector>

class TownFilms : public Component {
public:
    void Members(MemberList& m) override;
    // Replaces the current film with the next one, and starts again after the last. Continues where
    // the last run of the program stopped.
    void ShowNext();
    void Show(int number);  // wraps around after the last film
    void ShowAll();         // plays all films from the first one on, in a loop

private:
    static Routine Play(Ref<TownFilms> films);

    std::vector<TemplatePath> films_;
    Ref<Node> screen_, currentFilm_;
    bool showsAll_ = false;
    Fiber showing_;

    void OnCreated() override {
        if (showsAll_) ShowAll();
    }
    void OnDestroyed() override { showing_.Terminate(); }
};
