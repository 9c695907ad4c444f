// What is often done with the animations of figures: starting them at an event, waiting for one,
// playing the stretch between two.
//
// By its events an animation says where it may loop: "idle_start" opens a stretch, "idle_end"
// closes it.
#pragma once
#include "figure.h"
#include "foundation/fibers/routine.h"

enum class ForceUpdate : bool { No, Yes };  // the new pose is there at once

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
float GetEventTime(const Figure& figure, std::string_view animation,
                   std::string_view event);  // the last one's; -1: none
std::vector<float> GetEventTimings(const Figure& figure, std::string_view animation,
                                   std::string_view event);
bool HasAnimation(const Figure& figure, std::string_view animation);
float PlayStartingFromEvent(Figure& figure, std::string_view animation, std::string_view event);

// Empty: there is none.
std::string GetRandomStartOfLoopEventName(const Figure& figure, std::string_view animation);
std::string GetEndOfLoopEventName(const Figure& figure, std::string_view animation,
                                  std::string_view startOfLoop, bool getRandomIfMultiple);

// ---------------------------------------------------------------- parts
void TrySetSlotColor(Figure& figure, std::string_view slot, Colour colour);
void TryShowSlot(Figure& figure, std::string_view slot, bool show);

// ---------------------------------------------------------------- routines, all on track 0
// They end with what they play, and with the figure.
Routine PlayUntilEnd(Ref<Figure> figure, std::string animation);
Routine PlayUntilEvent(Ref<Figure> figure, std::string animation, std::string event);
Routine WaitForEvent(Ref<Figure> figure, std::string event);
// Tells once how long it will take; below 0: it has passed already.
Routine WaitUntilEvent(Ref<Figure> figure, std::string animation, std::string event,
                       std::function<void(float)> duration);

// Goes to and fro over a stretch, as the curve says: three times with a repeatCount of 3.
Routine PlayTimeline(Ref<Figure> figure, std::string animation, float startTime, float endTime,
                     float duration, float repeatCount, Curve curve);
Routine PlayTimeline(Ref<Figure> figure, std::string animation, std::string startEvent,
                     std::string endEvent, float duration, float repeatCount, Curve curve);
// Without a duration it goes on until somebody ends it.
Routine PlayLoopBetweenEvents(Ref<Figure> figure, std::string animation, std::string startEvent,
                              std::string endEvent, float duration);
}  // namespace SkeldaExtensions
