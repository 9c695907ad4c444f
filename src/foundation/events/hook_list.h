// Lets other code add work to a step of the game, such as a change of screen: routines that run one
// after another, each to its end.
#pragma once
#include "event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <tuple>

[[noreturn]] void ThrowHooksChanged();

// Adding or removing hooks while the list runs makes that run throw.
template <class... Arguments> class HookList : public ListenerList<Routine, Arguments...> {
    using Base = ListenerList<Routine, Arguments...>;

public:
    // The connection owns the hook.
    template <class Function> Connection Register(Function hook) {
        return Base::Add(std::move(hook));
    }

    Routine InvokeAll(Arguments... arguments) {
        return Run(Listener::Call(Base::List()), {std::move(arguments)...});
    }

protected:
    using Broken = bool (*)(const std::tuple<Arguments...>&);

    static Routine Run(Listener::Call call, std::tuple<Arguments...> arguments,
                       Broken broken = nullptr) {
        const unsigned changes = call->changeCount;
        for (std::size_t i = 0; i < call->all.size(); ++i) {
            auto* const hook = static_cast<typename Base::Target*>(call->all[i]);
            if (!hook) continue;  // removed before this run began
            co_yield std::apply([hook](auto&... each) { return hook->Call(each...); }, arguments);
            if (broken && broken(arguments)) break;
            if (call->changeCount != changes) ThrowHooksChanged();
        }
    }
};

// Stops after the first hook that sets the flag.
template <class T> class BreakableHookList : public HookList<T, EnumeratorResult<bool>> {
    using Base = HookList<T, EnumeratorResult<bool>>;

public:
    Routine InvokeAll(T argument, EnumeratorResult<bool> breakOut) {
        return Base::Run(Listener::Call(Base::List()), {std::move(argument), std::move(breakOut)},
                         [](const auto& arguments) { return std::get<1>(arguments).value; });
    }
};
