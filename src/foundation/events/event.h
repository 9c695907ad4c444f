// An event to connect to: shop.Bought.Connect([this](const Item& item) { … }).
#pragma once
#include "foundation/memory/recycled.h"

#include <utility>

// A listener in a list. Its Connection owns it.
struct Listener : Recycled {
    struct List : Recycled {
        RecycledList<Listener*> all;  // null: a listener that left during a call
        RecycledList<Listener*> removedListeners;
        int calls = 0;             // in progress
        unsigned changeCount = 0;  // counts listeners added and removed
        bool untidy = false, isOwnerDestroyed = false;

        void Add(Listener* listener);
        void OnOwnerDestroyed();
        void Tidy();
    };

    // While a Call exists, neither the list nor any of its listeners is deleted.
    class Call {
    public:
        explicit Call(List* list) : list_(list) { ++list->calls; }
        Call(Call&& other) noexcept : list_(std::exchange(other.list_, nullptr)) {}

        ~Call() {
            if (list_ && --list_->calls == 0 && list_->untidy) list_->Tidy();
        }

        List* operator->() const { return list_; }

    private:
        List* list_;
    };

    List* list = nullptr;
    virtual ~Listener() = default;
    void Leave();
};

// Keep this for as long as you want to listen: destroying it disconnects.
class [[nodiscard]] Connection {
public:
    Connection() = default;
    explicit Connection(Listener* listener) : listener_(listener) {}
    Connection(Connection&& other) noexcept : listener_(std::exchange(other.listener_, nullptr)) {}

    Connection& operator=(Connection&& other) noexcept {
        const Connection old(std::move(*this));
        listener_ = std::exchange(other.listener_, nullptr);
        return *this;
    }

    ~Connection() {
        if (listener_) listener_->Leave();
    }

private:
    Listener* listener_ = nullptr;
};

// The common part of events and hook lists: functions in the order in which they were connected.
template <class Result, class... Arguments> class ListenerList {
public:
    ListenerList() = default;
    ListenerList(const ListenerList&) = delete;

    ~ListenerList() {
        if (list_) list_->OnOwnerDestroyed();
    }

protected:
    struct Target : Listener {
        virtual Result Call(Arguments... arguments) = 0;
    };

    template <class Function> struct Bound final : Target {
        Function function;
        explicit Bound(Function f) : function(std::move(f)) {}
        Result Call(Arguments... arguments) override { return function(arguments...); }
    };

    template <class Function> Connection Add(Function function) {
        auto* const target = new Bound<Function>(std::move(function));
        List()->Add(target);
        return Connection(target);
    }

    Listener::List* List() {
        if (!list_) list_ = new Listener::List;
        return list_;
    }

    Listener::List* list_ = nullptr;
};

// While an event is raised, listeners may connect, disconnect or destroy anything, even the event.
// Disconnected listeners are skipped; new ones are first called the next time.
template <class... Arguments> class Event : public ListenerList<void, Arguments...> {
    using Base = ListenerList<void, Arguments...>;

public:
    template <class Function> Connection Connect(Function function) {
        return Base::Add(std::move(function));
    }

    void Raise(Arguments... arguments) const {
        if (!Base::list_) return;
        const Listener::Call call(Base::list_);
        for (std::size_t i = 0, count = call->all.size(); i < count && !call->isOwnerDestroyed; ++i)
            if (auto* const target = static_cast<typename Base::Target*>(call->all[i]))
                target->Call(arguments...);
    }
};
