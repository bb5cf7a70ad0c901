#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/drawing/Texture.h"

class Node;

// A picture or a part of one, as sprites show it. Its size is known at once; its pixels are read when it is
// first drawn.
struct Picture {
    std::shared_ptr<const Texture> texture;
    Rect part;            // pixels of the texture, from its upper left
    Size size;            // design units, with the empty margins that a sheet cut off
    Vec2 offset;          // where the part lies in that size, from the lower left
    bool turned = false;  // the part lies turned 90° clockwise in the texture
    std::string name;

    // A rectangle of the picture, from its upper left: the pixels it holds and the box in it that they fill,
    // from its lower left. Margins hold none.
    struct Section {
        Rect part;
        Rect box;
    };
    Section section(const Rect& of) const;
};
using PicturePtr = std::shared_ptr<const Picture>;

// All pictures, each read once. One that does not exist gives a visible stand-in of the catalogue's size and
// a line in the log, never null.
class Pictures {
public:
    Pictures();
    ~Pictures();

    static bool exists(const std::string& path);
    static PicturePtr get(const std::string& path);
    static void preload(const std::string& path);  // its pixels too, in another thread
    static PicturePtr part(const PicturePtr& of, Rect fromUpperLeft);
    static PicturePtr from(Pixels pixels, const std::string& name);
    static PicturePtr disc(float radius);  // white, with a smooth edge
    // A branch that is on no stage, as it is when the picture is first drawn.
    static PicturePtr of(std::shared_ptr<Node> branch, Size size);

    // Sprite sheets: after loadSheet("emo1.plist") its frames are known by their names. False: missing,
    // broken or with a frame outside its picture; then none of it is taken.
    static bool loadSheet(const std::string& plist);
    static bool hasFrame(const std::string& name);
    static PicturePtr frame(const std::string& name);

    // From the web: a PNG or JPEG, whose size is looked at before it is read; all else gives null.
    static PicturePtr decode(const std::string& bytes, const std::string& name);

    // Textures computed from others, shared by all that need the same at a time.
    using Make = std::function<std::shared_ptr<const Texture>()>;
    static std::shared_ptr<const Texture> shared(const std::string& key, const Make& make);

private:
    struct Cache;
    static Cache& cache();
    std::unique_ptr<Cache> cache_;
};
