#include "skelda_extensions.h"

#include "foundation/collections/collection_extensions.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/strings.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float absent = -1;

bool IsAbsent(float time) { return time < -0.5f; }

void ApplyPoseNow(Figure& figure) {
    figure.ResetPose();
    figure.Advance(0);
}
}  // namespace

// ---------------------------------------------------------------- starting
SkeldaExtensions::Entry SkeldaExtensions::PlayAnimation(Figure& figure, int track,
                                                        std::string_view animation, Loop loop,
                                                        ForceUpdate force) {
    Entry entry = figure.Play(track, animation, loop);
    if (force == ForceUpdate::Yes) ApplyPoseNow(figure);
    return entry;
}

SkeldaExtensions::Entry SkeldaExtensions::AddAnimationInQueue(Figure& figure, int track,
                                                              std::string_view animation, Loop loop,
                                                              float delay, ForceUpdate force) {
    Entry entry = figure.Queue(track, animation, loop, delay);
    if (force == ForceUpdate::Yes) ApplyPoseNow(figure);
    return entry;
}

SkeldaExtensions::Entry SkeldaExtensions::SetToAnimationTimeInstantly(Figure& figure, int track,
                                                                      std::string_view animation,
                                                                      float time) {
    Entry entry = figure.Play(track, animation, Loop::No);
    ProgressAnimationBySeconds(figure, time);
    return entry;
}

SkeldaExtensions::Entry SkeldaExtensions::SetToAnimationEndTimeInstantly(
    Figure& figure, int track, std::string_view animation) {
    const FigureAnimation* const found = figure.FindAnimation(animation);
    return SetToAnimationTimeInstantly(figure, track, animation, found ? found->length : 0);
}

void SkeldaExtensions::ProgressAnimationBySeconds(Figure& figure, float seconds) {
    figure.ResetPose();
    figure.Advance(seconds);
}

void SkeldaExtensions::SetToSetupPose(Figure& figure) { figure.ResetPose(); }

// ---------------------------------------------------------------- events
const std::vector<FigureEvent>& SkeldaExtensions::GetEvents(const Figure& figure,
                                                            std::string_view animation) {
    static const std::vector<FigureEvent> none;
    const FigureAnimation* const found = figure.FindAnimation(animation);
    return found ? found->events : none;
}

std::vector<float> SkeldaExtensions::GetEventTimings(const Figure& figure,
                                                     std::string_view animation,
                                                     std::string_view event) {
    std::vector<float> times;
    for (const FigureEvent& one : GetEvents(figure, animation))
        if (one.name == event) times.push_back(one.time);
    return times;
}

float SkeldaExtensions::GetEventTime(const Figure& figure, std::string_view animation,
                                     std::string_view event) {
    const std::vector<float> times = GetEventTimings(figure, animation, event);
    return times.empty() ? absent : times.back();
}

bool SkeldaExtensions::HasAnimation(const Figure& figure, std::string_view animation) {
    return figure.FindAnimation(animation);
}

float SkeldaExtensions::PlayStartingFromEvent(Figure& figure, std::string_view animation,
                                              std::string_view event) {
    const float time = GetEventTime(figure, animation, event);
    if (IsAbsent(time)) return 0;
    PlayAnimation(figure, 0, animation, Loop::No, ForceUpdate::Yes)->SetTime(time);
    figure.Advance(0);
    return time;
}

std::string SkeldaExtensions::GetRandomStartOfLoopEventName(const Figure& figure,
                                                            std::string_view animation) {
    std::vector<std::string> candidates;
    for (const FigureEvent& event : GetEvents(figure, animation))
        if (ToLower(event.name).ends_with("start")) candidates.push_back(event.name);
    CollectionExtensions::Shuffle(candidates);
    return candidates.empty() ? std::string() : candidates.front();
}

std::string SkeldaExtensions::GetEndOfLoopEventName(const Figure& figure,
                                                    std::string_view animation,
                                                    std::string_view startOfLoop,
                                                    bool getRandomIfMultiple) {
    if (startOfLoop.empty()) return {};
    std::string stem(startOfLoop);
    RemoveAll(stem, "start");
    std::vector<std::string> candidates;
    for (const FigureEvent& event : GetEvents(figure, animation)) {
        const std::string name = ToLower(event.name);
        // The stem keeps its capitals, so only stems in small letters are found.
        if (name.contains(stem) && name.contains("end")) candidates.push_back(event.name);
    }
    if (getRandomIfMultiple) CollectionExtensions::Shuffle(candidates);
    return candidates.empty() ? std::string() : candidates.front();
}

// ---------------------------------------------------------------- parts
void SkeldaExtensions::TrySetSlotColor(Figure& figure, std::string_view slot, Colour colour) {
    if (PartPose* const part = figure.FindPart(slot)) part->colour = colour;
}

void SkeldaExtensions::TryShowSlot(Figure& figure, std::string_view slot, bool show) {
    TrySetSlotColor(figure, slot, show ? Colour() : Colour{0, 0, 0, 0});
}

// ---------------------------------------------------------------- waiting
namespace {
Routine WaitUntilPassed(Ref<Figure> figure, SkeldaExtensions::Entry entry, std::string event) {
    const auto finished = std::make_shared<bool>(false);
    const auto passed = std::make_shared<Connection>(
        entry->Passed.Connect([finished, event](const FigureEvent& passing) {
            if (passing.name == event) *finished = true;
        }));
    co_yield OnExit([passed] { *passed = {}; });
    while (!*finished && figure && !entry->IsOver()) co_yield NextStep;
}

SkeldaExtensions::Entry Play(Ref<Figure> figure, const std::string& animation, Loop loop) {
    return SkeldaExtensions::PlayAnimation(*figure, 0, animation, loop, ForceUpdate::Yes);
}
}  // namespace

Routine SkeldaExtensions::PlayUntilEnd(Ref<Figure> figure, std::string animation) {
    const Entry entry = Play(figure, animation, Loop::No);
    if (!entry->IsOver()) co_yield FiberHelper::Wait(entry->Length());
}

Routine SkeldaExtensions::PlayUntilEvent(Ref<Figure> figure, std::string animation,
                                         std::string event) {
    co_yield WaitUntilPassed(figure, Play(figure, animation, Loop::No), std::move(event));
}

Routine SkeldaExtensions::WaitForEvent(Ref<Figure> figure, std::string event) {
    if (const Entry entry = figure->Current(0))
        co_yield WaitUntilPassed(figure, entry, std::move(event));
}

Routine SkeldaExtensions::WaitUntilEvent(Ref<Figure> figure, std::string animation,
                                         std::string event, std::function<void(float)> duration) {
    const float time = GetEventTime(*figure, animation, event);
    const Entry entry = figure->Current(0);
    if (IsAbsent(time) || !entry) co_return;
    duration(time - entry->Time());
    while (figure && !entry->IsOver() && time > entry->Time()) co_yield NextStep;
}

// ---------------------------------------------------------------- sections
namespace {
// After each pose, sets the entry's time to what timeFor returns.
On SteerTime(Ref<Figure> figure, SkeldaExtensions::Entry entry,
             std::function<float(float)> timeFor) {
    const auto steering = std::make_shared<Connection>(figure->Posed.Connect(
        [entry, timeFor = std::move(timeFor)] { entry->SetTime(timeFor(entry->Time())); }));
    return OnExit([steering] { *steering = {}; });
}
}  // namespace

Routine SkeldaExtensions::PlayTimeline(Ref<Figure> figure, std::string animation, float startTime,
                                       float endTime, float duration, float repeatCount,
                                       Curve curve) {
    const Entry entry = Play(figure, animation, Loop::Yes);
    if (entry->IsOver()) co_return;
    const auto now = std::make_shared<float>(startTime);
    co_yield SteerTime(figure, entry, [now](float) { return *now; });
    co_yield FiberAnimation::Animate(duration, std::move(curve), [=](float part) {
        const float repeated = repeatCount * part;
        if (repeatCount > 1) part = std::clamp(repeated - std::floor(repeated), 0.0f, 1.0f);
        *now = startTime + part * (endTime - startTime);
    });
}

Routine SkeldaExtensions::PlayTimeline(Ref<Figure> figure, std::string animation,
                                       std::string startEvent, std::string endEvent, float duration,
                                       float repeatCount, Curve curve) {
    const float start = GetEventTime(*figure, animation, startEvent);
    const float end = GetEventTime(*figure, animation, endEvent);
    if (!IsAbsent(start) && !IsAbsent(end))
        co_yield PlayTimeline(figure, std::move(animation), start, end, duration, repeatCount,
                              std::move(curve));
}

Routine SkeldaExtensions::PlayLoopBetweenEvents(Ref<Figure> figure, std::string animation,
                                                std::string startEvent, std::string endEvent,
                                                float duration) {
    const float start = GetEventTime(*figure, animation, startEvent);
    const float end = GetEventTime(*figure, animation, endEvent), length = end - start;
    if (IsAbsent(start) || IsAbsent(end) || length <= 0) co_return;
    const Entry entry = Play(figure, animation, Loop::Yes);
    entry->SetTime(start);
    figure->Advance(0);
    co_yield SteerTime(figure, entry, [=](float time) {
        const float offset = time - start;
        return start + offset - length * std::floor(offset / length);
    });
    for (float left = duration; figure && !entry->IsOver(); co_yield NextStep) {
        left -= frameClock.step;
        if (duration > 0 && left <= 0) co_return;
    }
}
