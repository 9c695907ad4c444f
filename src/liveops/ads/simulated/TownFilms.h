// The films that the town makes about itself. Each is a template whose clip lasts three seconds;
// then its picture rests.
#pragma once
#include "engine/node/node.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"

#include <vector>

class TownFilms : public Component {
public:
    void Members(MemberList& m) override;
    // Takes the place of the one before. After the last film comes the first again, also in the
    // next run of the program: so nobody sees the same one twice in a row.
    void ShowNext();
    void Show(int number);  // counted on and on
    void ShowAll();         // one after another, from the first on, again and again

private:
    static Routine Play(Ref<TownFilms> films);

    std::vector<TemplatePath> films_;
    Ref<Node> screen_, shown_;
    bool showsAll_ = false;
    Fiber showing_;

    void OnCreated() override {
        if (showsAll_) ShowAll();
    }
    void OnDestroyed() override { showing_.Terminate(); }
};
