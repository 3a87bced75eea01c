/*
 * Gives the wanted colour only to an SVG whose source mentions "currentColor"; others take just
 * its alpha, so they can still fade.
 */
#include "ui/images/icon_color.h"

namespace Kelmo {

Color IconColor(const Ref<Sprite>& sprite, Color wanted) {
    const bool isDrawing = sprite && sprite->artwork.isSvg;
    const bool takesColor = isDrawing && sprite->artwork.file->find("currentColor") != std::string::npos;
    return takesColor ? wanted : Color().WithAlpha(wanted.a);
}

}  // namespace Kelmo
