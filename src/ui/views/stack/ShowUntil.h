// Shows a view, waits for the player's answer and closes the view. Most screens need no more.
//
//   const Ref<QuitGameView> view = CreateView<QuitGameView>("QuitGame/QuitGameView");
//   const ViewAnswer<bool> quits{{view->CancelClicked, false}, {view->QuitClicked, true}};
//   co_yield ShowUntil(viewStack_, view, quits);
//   if (quits.ValueOr(false)) …
//
// However ShowUntil ends, even with its fiber, the view is closed and destroyed. Other code may
// also close the view at any moment; then there is no answer. On a stack, ShowUntil ends when the
// view has left the screen; with a presentation, it ends while the view is still closing.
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

// Turns the events of a view into an answer. Only the first one counts: the view takes a moment to
// close, and the player may press something else. Copies share the answer.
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
        AddConnection(event.Connect([given = answer_.get(), answer] { Give(*given, answer); }));
    }

    // The event's argument is the answer.
    template <class Said> void AnswerWith(Event<Said>& event) {
        AddConnection(
            event.Connect([given = answer_.get()](const auto& said) { Give(*given, said); }));
    }

    bool operator()() const { return answer_->has_value(); }
    T ValueOr(T otherwise) const { return answer_->value_or(std::move(otherwise)); }

private:
    static void Give(std::optional<T>& given, const T& answer) {
        if (!given) given.emplace(answer);
    }
    void AddConnection(Connection heard) { connections_->push_back(std::move(heard)); }

    std::shared_ptr<std::optional<T>> answer_ = std::make_shared<std::optional<T>>();
    std::shared_ptr<std::vector<Connection>> connections_ =
        std::make_shared<std::vector<Connection>>();
};

struct ViewMotion {
    Animate in = Animate::Yes, out = Animate::Yes;
};

// An answer counts even if the player gives it while the view is still opening.
Routine ShowUntil(IViewStack& stack, Ref<IView> view, std::function<bool()> isAnswered,
                  ViewMotion motion = {});
Routine ShowUntil(IViewPresentation& presentation, Ref<IView> view,
                  std::function<bool()> isAnswered);

// If there is only one way out: ShowUntil(viewStack_, view, view->CloseClicked).
template <class Views> Routine ShowUntil(Views& views, Ref<IView> view, Event<>& closes) {
    return ShowUntil(views, std::move(view), ViewAnswer<bool>{{closes, true}});
}

// For views that do more than wait for an answer: the view stays open as long as `stay` runs. On a
// stack, `stay` starts when the view has opened; with a presentation, it starts immediately. It
// goes on even if the view is closed early, so check after each wait whether the view still exists.
Routine ShowDuring(IViewStack& stack, Ref<IView> view, Routine stay, ViewMotion motion = {});
Routine ShowDuring(IViewPresentation& presentation, Ref<IView> view, Routine stay);

// The parts of the above, for routines that show their view themselves. WaitUntilAnswered also ends
// if the view is destroyed. On a stack, CloseAtExit closes the view immediately; through a
// presentation, it plays the closing animation by default.
Routine WaitUntilAnswered(Ref<IView> view, std::function<bool()> isAnswered);
On CloseAtExit(IViewStack& stack, Ref<IView> view);
On CloseAtExit(IViewPresentation& presentation, Ref<IView> view, Animate animate = Animate::Yes);
