#pragma once
#include <utility>
#include <vector>

// What an event knows of one listener. The listener belongs to its connection.
struct Listener {
    struct List {
        std::vector<Listener*> all, leaving;
        int raising = 0;
        bool changed = false, eventGone = false;
    };

    List* list = nullptr;
    virtual ~Listener() = default;
    void Leave();
    static void EndRaise(List*);
    static void EndEvent(List*);
};

// Kept by whoever listens: letting go of it disconnects.
class [[nodiscard]] Connection {
public:
    Connection() = default;
    explicit Connection(Listener* listener) : listener_(listener) {}
    Connection(Connection&& other) noexcept : listener_(std::exchange(other.listener_, nullptr)) {}

    Connection& operator=(Connection&& other) noexcept {
        Connection old(std::move(*this));
        listener_ = std::exchange(other.listener_, nullptr);
        return *this;
    }

    ~Connection() {
        if (listener_) listener_->Leave();
    }

private:
    Listener* listener_ = nullptr;
};

// Tells its listeners, in the order in which they connected. A listener may connect, disconnect or
// destroy anything meanwhile, also the event: who has gone is skipped, who is new waits for the
// next time.
template <class... Arguments> class Event {
public:
    Event() = default;
    Event(const Event&) = delete;

    ~Event() {
        if (list_) Listener::EndEvent(list_);
    }

    template <class Function> Connection Connect(Function function) {
        if (!list_) list_ = new Listener::List;
        auto* target = new Bound<Function>(std::move(function));
        target->list = list_;
        list_->all.push_back(target);
        return Connection(target);
    }

    void Raise(Arguments... arguments) const {
        if (!list_) return;

        struct Raising {
            Listener::List* list;

            ~Raising() {
                if (--list->raising == 0 && list->changed) Listener::EndRaise(list);
            }
        } now{list_};

        ++now.list->raising;
        for (std::size_t i = 0, count = now.list->all.size(); i < count; ++i)
            if (auto* target = static_cast<Target*>(now.list->all[i]);
                target && !now.list->eventGone)
                target->Call(arguments...);
    }

private:
    struct Target : Listener {
        virtual void Call(Arguments... arguments) = 0;
    };

    template <class Function> struct Bound final : Target {
        Function function;
        explicit Bound(Function f) : function(std::move(f)) {}
        void Call(Arguments... arguments) override { function(arguments...); }
    };

    Listener::List* list_ = nullptr;
};
