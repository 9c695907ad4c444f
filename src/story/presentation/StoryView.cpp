/*
 * Adds up the frame time by which a view closes itself.
 */
#include "StoryView.h"

#include "foundation/records/members.h"
#include "foundation/time/clock.h"

void TimedStoryView::Members(MemberList& m) { m("duration", duration_, "Seconds"); }
void TimedStoryView::OnUpdate() { elapsed_ += frameClock.step; }
