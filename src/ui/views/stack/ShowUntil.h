// Shows a view, waits for the player and closes it: the whole life of most screens.
//
//   const Ref<QuitGameView> view = CreateView<QuitGameView>("QuitGame/QuitGameView");
//   const ViewAnswer<bool> quits{{view->CancelClicked, false}, {view->QuitClicked, true}};
//   co_yield ShowUntil(viewStack_, view, quits);
//   if (quits.Or(false)) …
//
// However it ends, also with its fiber, the view is closed and destroyed. Somebody else may do so
// at any moment; then the player has given no answer. On a stack the view has left when this ends;
// a presentation lets it leave while the flow goes on.
#pragma once
#include "IView.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <initializer_list>
#include <memory>
#include <optional>
#include <vector>

struct IViewPresentation;
struct IViewStack;

// What the player says by the events of a view. The first answer counts, since a view takes a
// moment to go. Copies share it.
template <class T> class ViewAnswer {
public:
    struct Choice {
        Event<>& event;
        T answer;
    };

    ViewAnswer(std::initializer_list<Choice> choices = {}) {
        for (const Choice& choice : choices) Add(choice.event, choice.answer);
    }

    void Add(Event<>& event, T answer) {
        Keep(event.Connect([given = given_.get(), answer] { Give(*given, answer); }));
    }

    // The event itself says what is answered.
    template <class Said> void Take(Event<Said>& event) {
        Keep(event.Connect([given = given_.get()](const auto& said) { Give(*given, said); }));
    }

    bool operator()() const { return given_->has_value(); }
    T Or(T otherwise) const { return given_->value_or(std::move(otherwise)); }

private:
    static void Give(std::optional<T>& given, const T& answer) {
        if (!given) given.emplace(answer);
    }
    void Keep(Connection heard) { heard_->push_back(std::move(heard)); }

    std::shared_ptr<std::optional<T>> given_ = std::make_shared<std::optional<T>>();
    std::shared_ptr<std::vector<Connection>> heard_ = std::make_shared<std::vector<Connection>>();
};

struct ViewMotion {
    Animate in = Animate::Yes, out = Animate::Yes;
};

// An answer given while the view still arrives counts, too.
Routine ShowUntil(IViewStack& stack, Ref<IView> view, std::function<bool()> isAnswered,
                  ViewMotion motion = {});
Routine ShowUntil(IViewPresentation& presentation, Ref<IView> view,
                  std::function<bool()> isAnswered);

// Where there is but one answer: ShowUntil(viewStack_, view, view->CloseClicked).
template <class Views> Routine ShowUntil(Views& views, Ref<IView> view, Event<>& closes) {
    return ShowUntil(views, std::move(view), ViewAnswer<bool>{{closes, true}});
}

// For a view in which more happens than one answer: it stays as long as this routine runs. On a
// stack that begins when the view has arrived, through a presentation at once. It isn't cut off
// when the view goes, so it looks after each wait whether there still is one.
Routine ShowDuring(IViewStack& stack, Ref<IView> view, Routine stay, ViewMotion motion = {});
Routine ShowDuring(IViewPresentation& presentation, Ref<IView> view, Routine stay);

// The parts, for routines that show their view themselves. The first ends with the answer or with
// the view. From a stack a view goes at once, through a presentation with its animation.
Routine UntilAnswered(Ref<IView> view, std::function<bool()> isAnswered);
On CloseAtExit(IViewStack& stack, Ref<IView> view);
On CloseAtExit(IViewPresentation& presentation, Ref<IView> view, Animate animate = Animate::Yes);
