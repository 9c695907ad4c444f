// Helpers for the animations of figures: to start them at an event, wait for one, or play the
// section between two.
//
// Events mark the sections of an animation that may loop: "idle_start" begins one, "idle_end" ends
// it.
#pragma once
#include "figure.h"
#include "foundation/fibers/routine.h"

enum class ForceUpdate : bool { No, Yes };  // Yes: shows the new pose at once

namespace SkeldaExtensions {
using Entry = std::shared_ptr<TrackEntry>;

Entry PlayAnimation(Figure& figure, int track, std::string_view animation, Loop loop,
                    ForceUpdate force);
Entry AddAnimationInQueue(Figure& figure, int track, std::string_view animation, Loop loop,
                          float delay, ForceUpdate force);
Entry SetToAnimationTimeInstantly(Figure& figure, int track, std::string_view animation,
                                  float time);
Entry SetToAnimationEndTimeInstantly(Figure& figure, int track, std::string_view animation);
void ProgressAnimationBySeconds(Figure& figure, float seconds);
void SetToSetupPose(Figure& figure);

// ---------------------------------------------------------------- events
const std::vector<FigureEvent>& GetEvents(const Figure& figure, std::string_view animation);
// The time of the last such event, or -1 if there is none.
float GetEventTime(const Figure& figure, std::string_view animation, std::string_view event);
std::vector<float> GetEventTimings(const Figure& figure, std::string_view animation,
                                   std::string_view event);
bool HasAnimation(const Figure& figure, std::string_view animation);
float PlayStartingFromEvent(Figure& figure, std::string_view animation, std::string_view event);

// These return an empty name if there is no such event.
std::string GetRandomStartOfLoopEventName(const Figure& figure, std::string_view animation);
std::string GetEndOfLoopEventName(const Figure& figure, std::string_view animation,
                                  std::string_view startOfLoop, bool getRandomIfMultiple);

// ---------------------------------------------------------------- parts
void TrySetSlotColor(Figure& figure, std::string_view slot, Colour colour);
void TryShowSlot(Figure& figure, std::string_view slot, bool show);

// ---------------------------------------------------------------- routines, all on track 0
// Those that wait for an event, and PlayLoopBetweenEvents, also end if the animation is over or the
// figure is destroyed.
Routine PlayUntilEnd(Ref<Figure> figure, std::string animation);
Routine PlayUntilEvent(Ref<Figure> figure, std::string animation, std::string event);
Routine WaitForEvent(Ref<Figure> figure, std::string event);
// First calls "duration" with the seconds until the event, which are negative if it has already
// passed. Does nothing if there is no such event or if no animation is playing.
Routine WaitUntilEvent(Ref<Figure> figure, std::string animation, std::string event,
                       std::function<void(float)> duration);

// Plays a section along the curve, where 0 is its start and 1 its end. With a repeatCount of 3,
// does so three times.
Routine PlayTimeline(Ref<Figure> figure, std::string animation, float startTime, float endTime,
                     float duration, float repeatCount, Curve curve);
Routine PlayTimeline(Ref<Figure> figure, std::string animation, std::string startEvent,
                     std::string endEvent, float duration, float repeatCount, Curve curve);
// Without a duration, there is no time limit.
Routine PlayLoopBetweenEvents(Ref<Figure> figure, std::string animation, std::string startEvent,
                              std::string endEvent, float duration);
}  // namespace SkeldaExtensions
