// thornwake: the client.
#include "app/client.h"

int main(int count, char** arguments) {
    return ClientMain(count, arguments);
}
