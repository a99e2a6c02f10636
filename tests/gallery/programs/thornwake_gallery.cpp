// thornwake-gallery: shows every kind of widget. It takes the client's options.
#include "app/client.h"
#include "tests/gallery/gallery.h"

int main(int count, char** arguments) {
    return ClientMain(count, arguments, Gallery::Load);
}
