/*
 * Turns image files, raw pixels or a drawing function into pictures of premultiplied pixels, and
 * answers questions about them. Decoding and halving build a pixel vector with spare room and pass
 * it to the public constructor, which also sums up the opacity of each square of 8 by 8 texels. A
 * picture made by soon() starts without pixels: the first call of row(), from the background task
 * or from a user, runs draw(), and later ones read what it left. opacity() never waits for that
 * and answers Some until the pixels are there.
 */
#include "engine/draw/Picture.h"

#include <cairo.h>
#include <gdk-pixbuf/gdk-pixbuf.h>

#include <cstdio>
#include <stdexcept>
#include <utility>

#include "engine/base/Workers.h"

#if __has_feature(address_sanitizer)
// The font library keeps its tables until the end, behind pointers that the leak check can't read.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig";
}
// Without this the leak check would list the suppressions it used at the end of a run.
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}
#endif

namespace engine {

namespace {

constexpr int kLargest = 8192;  // pixels; whoever claims more has a damaged or hostile file

// Adding 127 before the division rounds to the nearest: a colour of 200 at opacity 128 gives
// (25600 + 127) / 255 = 100. At opacity 255 each colour comes out unchanged.
std::uint32_t multiplied(const guchar* pixel, bool hasOpacity) {
    const std::uint32_t a = hasOpacity ? pixel[3] : 255;
    auto times = [a](std::uint32_t color) { return (color * a + 127) / 255; };
    return a << 24 | times(pixel[0]) << 16 | times(pixel[1]) << 8 | times(pixel[2]);
}

PicturePtr convert(const GdkPixbuf* image) {
    const int width = gdk_pixbuf_get_width(image), height = gdk_pixbuf_get_height(image);
    const int channels = gdk_pixbuf_get_n_channels(image), stride = gdk_pixbuf_get_rowstride(image);
    const guchar* bytes = gdk_pixbuf_read_pixels(image);
    std::vector<std::uint32_t> pixels;
    // The spare room lets the constructor append its extra texels without moving the pixels. Rows
    // are found by the stride, as they may be padded at their end.
    pixels.reserve(static_cast<std::size_t>(width) * height + Picture::readTogether);
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            pixels.push_back(multiplied(bytes + static_cast<std::ptrdiff_t>(y) * stride + x * channels, channels == 4));
        }
    }
    return std::make_shared<Picture>(width, height, std::move(pixels));
}

constexpr int kSquare = 8;

int squares(int texels) {
    return (texels + kSquare - 1) / kSquare;
}

// For each square how many are opaque from there to the right; or, below zero, how many are clear.
std::vector<std::int8_t> squaresOf(const std::uint32_t* pixels, int width, int height) {
    std::vector<std::int8_t> result(static_cast<std::size_t>(squares(width)) * squares(height));
    // Goes backwards through rows and columns, in step with the loops, so that the square to the
    // right is already counted when its left neighbour needs it.
    auto square = result.rbegin();
    for (int row = squares(height); row-- > 0;) {
        int before = 0;
        for (int column = squares(width); column-- > 0; square++) {
            std::uint32_t all = ~0U, any = 0;
            for (int y = row * kSquare; y < std::min(row * kSquare + kSquare, height); y++) {
                const std::uint32_t* texels = pixels + static_cast<std::ptrdiff_t>(y) * width;
                for (int x = column * kSquare; x < std::min(column * kSquare + kSquare, width); x++)
                    all &= texels[x], any |= texels[x];
            }
            // A square of the same kind lengthens the run, another kind starts it anew, and a
            // mixed one sets it to 0. Squares that are opaque, opaque, clear, mixed become 2, 1,
            // -1, 0. Only the stored number is held within a byte's range; the count itself goes
            // on.
            before = any == 0 ? std::min(before, 0) - 1 : all >> 24 == 0xFF ? std::max(before, 0) + 1 : 0;
            *square = static_cast<std::int8_t>(std::clamp(before, -127, 127));
        }
    }
    return result;
}

std::uint32_t average(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) {
    constexpr std::uint32_t kEven = 0x00FF00FF;  // two bytes at a time, with room for their sum
    // Four bytes add up to 1020 at most, so no sum spills into its neighbour. The 2 in each half
    // rounds: 255, 255, 0 and 0 give (510 + 2) / 4 = 128.
    const std::uint32_t low = (a & kEven) + (b & kEven) + (c & kEven) + (d & kEven) + 0x00020002;
    const std::uint32_t high = (a >> 8 & kEven) + (b >> 8 & kEven) + (c >> 8 & kEven) + (d >> 8 & kEven) + 0x00020002;
    return (low >> 2 & kEven) | (high >> 2 & kEven) << 8;
}

}  // namespace

Picture::Picture(int width, int height, std::vector<std::uint32_t> pixels) : width(width), height(height) {
    if (width <= 0 || height <= 0 || pixels.size() != static_cast<std::size_t>(width) * height) {
        throw std::invalid_argument("A picture's pixels must fill its size");
    }
    const auto own = std::make_shared<std::vector<std::uint32_t>>(std::move(pixels));
    own->reserve(own->size() + readTogether);  // and no more
    // Readers may take four texels at once even at the end of the last row, so these must be valid
    // memory.
    own->resize(own->size() + readTogether);
    _squares = squaresOf(own->data(), width, height);
    _first = own->data();
    _memory = own;
}

// No squares are counted here, so opacity() answers Some for such a picture.
Picture::Picture(int width, int height, std::shared_ptr<const std::uint32_t[]> pixels)
    : width(width), height(height), _memory(pixels), _first(pixels.get()) {}

Picture::Picture(int width, int height, std::function<PicturePtr()> draw)
    : width(width), height(height), _draw(std::move(draw)) {}

std::vector<std::uint32_t> Picture::clear(int width, int height) {
    const std::size_t size = static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
    std::vector<std::uint32_t> pixels;
    pixels.reserve(size + readTogether);
    pixels.resize(size);
    return pixels;
}

PicturePtr Picture::soon(int width, int height, std::function<PicturePtr()> draw) {
    const PicturePtr picture(new Picture(width, height, std::move(draw)));
    // The task holds the picture, so it outlives a caller that drops it. Whoever calls row() first
    // does the drawing, and call_once makes the others wait for it.
    engine::soon([picture] { picture->row(0); });
    return picture;
}

void Picture::draw() const {
    std::call_once(_drawing, [this] {
        PicturePtr drawn = std::exchange(_draw, nullptr)();
        if (!drawn || drawn->width != width || drawn->height != height)
            drawn = std::make_shared<Picture>(width, height, clear(width, height));
        _memory = drawn;
        // Asking for the row first makes sure that the drawn picture, which may itself come from
        // soon(), has its squares before they are copied. _first is set last because other threads
        // take it as the sign that everything else is ready.
        const std::uint32_t* first = drawn->row(0);
        _squares = drawn->_squares;
        _first = first;
    });
}

PictureOrError Picture::decode(std::string_view file) {
    GdkPixbufLoader* loader = gdk_pixbuf_loader_new();
    // A size of nothing makes the loader give up before it takes memory.
    g_signal_connect(loader, "size-prepared", G_CALLBACK(+[](GdkPixbufLoader* self, int width, int height, void*) {
                         if (width > kLargest || height > kLargest) gdk_pixbuf_loader_set_size(self, 0, 0);
                     }),
                     nullptr);
    GError* error = nullptr;
    const bool isRead =
        gdk_pixbuf_loader_write(loader, reinterpret_cast<const guchar*>(file.data()), file.size(), &error);
    // The loader must be closed even after a failed write. It then gets no place for an error,
    // since GLib doesn't allow one to be set over another.
    const bool isWhole = gdk_pixbuf_loader_close(loader, isRead ? &error : nullptr);
    const GdkPixbuf* image = isRead && isWhole ? gdk_pixbuf_loader_get_pixbuf(loader) : nullptr;
    PictureOrError result;
    if (image) {
        // The pixel buffer belongs to the loader, so it is copied before the loader is released.
        result.picture = convert(image);
    } else {
        result.error = error ? error->message : "This is not a picture";
    }
    g_clear_error(&error);
    g_object_unref(loader);
    return result;
}

Picture::Opacity Picture::opacity(int left, int top, int right, int bottom) const {
    if (!isThere() || _squares.empty()) return Opacity::Some;
    left /= kSquare;
    const int last = right / kSquare - left;
    bool isClear = true, isFull = true;
    for (int y = top / kSquare; y <= bottom / kSquare; y++) {
        // One look per row of squares is enough, as the run from the left one must reach the right
        // one. Texels 3 to 20 lie in squares 0 to 2, so last is 2 and the run must be at least 3.
        // Beyond 127 squares in width the answer is Some.
        const int alike = _squares[static_cast<std::size_t>(y * squares(width) + left)];
        isFull &= alike > last;
        isClear &= -alike > last;
    }
    return isFull ? Opacity::Full : isClear ? Opacity::None : Opacity::Some;
}

std::string Picture::encodePng() const {
    std::string file;
    auto* bytes = reinterpret_cast<unsigned char*>(const_cast<std::uint32_t*>(row(0)));  // only read
    cairo_surface_t* surface =
        cairo_image_surface_create_for_data(bytes, CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_surface_write_to_png_stream(
        surface,
        [](void* to, const unsigned char* data, unsigned length) {
            static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(data), length);
            return CAIRO_STATUS_SUCCESS;
        },
        &file);
    cairo_surface_destroy(surface);
    return file;
}

std::string Picture::writePng(const std::string& path) const {
    const std::string bytes = encodePng();
    std::FILE* file = std::fopen(path.c_str(), "wb");
    bool isWritten = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    // Buffered bytes may reach the disk only on closing, so a failure there counts too.
    if (file && std::fclose(file) != 0) isWritten = false;
    return isWritten ? "" : "Can't write the picture " + path;
}

PicturePtr Picture::half() const {
    std::call_once(_halving, [this] {
        const int w = (width + 1) / 2, h = (height + 1) / 2;
        std::vector<std::uint32_t> pixels;
        pixels.reserve(static_cast<std::size_t>(w) * h + readTogether);
        for (int y = 0; y < h; y++) {
            // An odd last row or column is paired with itself: a width of 5 gives 3, and the third
            // pixel takes column 4 twice.
            const std::uint32_t *upper = row(2 * y), *lower = row(std::min(2 * y + 1, height - 1));
            for (int x = 0; x < w; x++) {
                const int left = 2 * x, right = std::min(left + 1, width - 1);
                pixels.push_back(average(upper[left], upper[right], lower[left], lower[right]));
            }
        }
        _half = std::make_shared<Picture>(w, h, std::move(pixels));
    });
    return _half;
}

}  // namespace engine
