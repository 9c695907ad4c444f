#include "Moments.h"

#include "foundation/time/clock.h"

#include <algorithm>

static constexpr std::size_t maxMoments = 100;

template <class T> static void KeepMoment(std::deque<T>& moments, T moment) {
    if (moments.size() == maxMoments) moments.pop_front();
    moments.push_back(std::move(moment));
}

void Moments::Start(std::string_view name) { KeepMoment(open_, {std::string(name), RealTime()}); }

std::optional<Moment> Moments::End(std::string_view name) {
    const auto found = std::ranges::find(open_.rbegin(), open_.rend(), name, &Open::name);
    if (found == open_.rend()) return {};
    const Moment moment{found->name, std::int64_t((RealTime() - found->start) * 1000)};
    open_.erase(std::next(found).base());
    KeepMoment(ended_, moment);
    return moment;
}
