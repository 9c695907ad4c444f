// Draws single pictures of a film.
#pragma once
#include "engine/images/bitmap.h"
#include "film_source.h"

class FilmPainter {
public:
    // Reads the drawings in the folder. Throws errors that name the file.
    FilmPainter(FilmSource film, const std::string& folder);

    const FilmSource& Film() const { return film_; }
    Bitmap Paint(float time) const;  // on any thread

private:
    // A layer of a drawing, or all of it.
    struct Layer {
        Vector2 corner, pivot;       // the upper left corner; both are relative to the middle
        std::vector<Bitmap> levels;  // each half as large as the one before
    };
    struct Actor {
        const FilmActor* form;
        const FigureData* movement = nullptr;
        std::vector<Layer> layers;
    };

    Actor Read(const FilmActor& form, const std::string& folder) const;
    static std::vector<PartPose> PosesOf(const Actor& actor, float time);
    static std::vector<Matrix> TransformsOf(const Actor& actor, const std::vector<PartPose>& poses);

    const FilmSource film_;
    std::vector<Actor> actors_;
};
