// What a film is made of, written in content/Videos/NAME/film.json: drawings that move as those of
// figures do, a camera that travels over them, and music. Lengths are units of the drawings,
// counted from the middle of the film's world; up is positive.
#pragma once
#include "engine/motion/figure_data.h"

struct FilmActor {
    std::string drawing;  // an SVG file beside film.json, without its ending
    Vector2 place;        // of its middle
    float size = 1;
    bool mirrored = false;
    float near =
        1;  // how much of the camera's way it goes along with: far things seem to stand still
    float detail = 1;  // pixels to a unit, for what the camera sees from close by

    std::string movement;  // of the film's; without one it is shown as it's drawn
    float starts = 0;      // seconds into the movement, so that not all move as one

    void Members(MemberList& m);
};

struct FilmSource {
    struct Camera {
        Curve x, y, width;  // the middle of what it sees, and how many units fit across
        void Members(MemberList& m);
    };

    Vector2 size{720, 1280};  // pixels
    int picturesPerSecond = 24;
    float length = 0;  // seconds; its music may be longer
    Camera camera;
    // Written as figures are, without a drawing. The animation "plays" goes round.
    std::map<std::string, FigureData> movements;
    std::vector<FilmActor> actors;  // from back to front

    void Members(MemberList& m);
};
