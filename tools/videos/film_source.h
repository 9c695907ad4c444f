// Describes a film, in a file such as content/Videos/feast/film.json: drawings that move like
// figures, a camera that travels over them, and music. Places are in units of the drawings,
// measured from the middle of the film's world; up is positive.
#pragma once
#include "engine/motion/figure_data.h"

struct FilmActor {
    std::string drawing;  // an SVG file next to film.json, without its extension
    Vector2 place;        // of its middle
    float size = 1;
    bool mirrored = false;
    // How far the camera's movement shifts it: 1 for near things, less for those far away.
    float near = 1;
    float detail = 1;  // pixels per unit; more for close-ups

    std::string movement;   // one of the film's "movements"; if empty, it stands still
    float startOffset = 0;  // seconds into the movement, so that actors don't move in step

    void Members(MemberList& m);
};

struct FilmSource {
    struct Camera {
        Curve x, y, width;  // the middle of what it sees, and how many units fit across
        void Members(MemberList& m);
    };

    Vector2 size{720, 1280};  // pixels, in multiples of 16
    int picturesPerSecond = 24;
    float length = 0;  // seconds; its music may be longer
    Camera camera;
    // Written like figures, but without a drawing. The animation "plays" is looped.
    std::map<std::string, FigureData> movements;
    std::vector<FilmActor> actors;  // from back to front

    void Members(MemberList& m);
};
