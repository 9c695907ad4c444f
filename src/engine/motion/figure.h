// A figure made of connected parts, moved by named animations. Its time and events go on even if
// nothing is drawn. On a canvas, a figure without a width is scaled to fit its element.
//
//   Figure: { figure: "seeker", width: 0.98, plays: "idle" }
#pragma once
#include "engine/draw/cameras/sprite.h"
#include "engine/node/node.h"
#include "figure_data.h"
#include "foundation/events/event.h"

#include <deque>

enum class Loop : bool { No, Yes };

// An animation on one of a figure's tracks. Keep it if you want to wait for its end.
class TrackEntry {
public:
    Event<const FigureEvent&> Passed;  // raised for each event of the animation that it passes

    TrackEntry(const FigureAnimation* animation, Loop loop)
        : animation_(animation), loops_(loop == Loop::Yes) {}

    // How many seconds of the animation have been played, counting on across loops and after the
    // end. Events that SetTime skips aren't raised.
    float Time() const { return float(time_); }
    void SetTime(float time);
    float AnimationTime() const;  // within the animation
    float Length() const { return animation_ ? animation_->length : 0; }

    // True if it has ended or was replaced, or if the figure has no such animation.
    bool IsOver() const { return !animation_ || replaced_ || (!loops_ && time_ > Length()); }

private:
    friend class Figure;
    void Step(double seconds);
    void RaiseEvents(double from, double to);

    const FigureAnimation* animation_;
    bool loops_, replaced_ = false, jumped_ = false;
    double time_ = 0;  // double, to stay exact for weeks
};

class Figure : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void Draw(DrawList& list) override;
    Sorting GetSorting() const override { return {layer.number, order}; }

    // Replaces the animation on that track. Higher tracks override lower ones. If there is no such
    // animation, logs an error and returns an entry that is over.
    std::shared_ptr<TrackEntry> Play(int track, std::string_view animation, Loop loop);
    // Starts once the animation before it on the track has finished its current round and the delay
    // has passed. If the track is empty, starts at once.
    std::shared_ptr<TrackEntry> Queue(int track, std::string_view animation, Loop loop,
                                      float delay = 0);
    std::shared_ptr<TrackEntry> Current(int track) const;  // null if the track is empty

    void ClearTracks();                   // stops all animations and resets the pose
    void Advance(float seconds);          // 0: only updates the pose
    void ResetPose();                     // all parts at rest, until the next step
    void SetSkin(std::string_view skin);  // an unknown skin shows the usual pictures
    Event<> Posed;  // after each step's pose; listeners may set a track's time

    const FigureData* Data() const { return figure_.data; }  // null: it has nothing to show
    const FigureAnimation* FindAnimation(std::string_view name) const;
    PartPose* FindPart(std::string_view name);

    float speed = 1;
    Colour tint;
    SortingLayer layer;
    int order = 0;

private:
    struct Waiting {
        std::shared_ptr<TrackEntry> entry;
        float delay;
    };
    struct Track {
        std::shared_ptr<TrackEntry> current;
        std::deque<Waiting> next;
        double nextStartTime = 0;  // time of the current entry at which the next one starts
    };

    std::shared_ptr<TrackEntry> MakeEntry(std::string_view animation, Loop loop) const;
    static void Clear(Track& track);
    static void PlanNext(Track& track);
    static void StepTrack(Track& track, float seconds);
    void Pose();
    void ApplySkin();
    std::vector<Matrix> PartPlaces() const;
    Matrix DrawingTransform() const;

    FigureName figure_;
    std::string initialAnimation_, skin_;
    float width_ = 0;  // of the whole drawing, in units of the node; 0: fits the element
    std::vector<PartPose> poses_;
    std::deque<Track> tracks_;  // a deque, since listeners may add tracks
};
