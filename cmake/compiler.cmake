# The language, the warnings and the floating-point rules that every target shares.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")
# Lines for stack traces. A debugger that is to show variables needs -DTHORNWAKE_DEBUG_INFO=-g, and a longer build.
set(THORNWAKE_DEBUG_INFO -g1 CACHE STRING "How much a debug build tells a debugger")
set(CMAKE_CXX_FLAGS_DEBUG ${THORNWAKE_DEBUG_INFO})
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

# A fused multiply-add rounds once where the battle rules round twice.
add_compile_options(-ffp-contract=off)
add_compile_options(-Wall -Wextra -Werror -pthread)

# Tests and debuggers name files as seen from the checkout's folder. An object from the compiler's cache may have been
# built in another one.
add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}/= $<$<CXX_COMPILER_ID:Clang>:-fdebug-compilation-dir=.>)

if(CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
  add_link_options(-fuse-ld=lld-19)
  # libstdc++ 12 builds its stable sorts on a function that it marks deprecated itself, which Clang would report.
  add_compile_options(-U__DEPRECATED)
  # CMake would also name the header's source by its full path, which the compiler's cache can't share.
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
endif()

if(THORNWAKE_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_compile_definitions(THORNWAKE_SANITIZE _GLIBCXX_ASSERTIONS)
  add_link_options(-fsanitize=address,undefined)
  # The prefix map doesn't reach what the sanitizer of undefined behaviour tells: it leaves out so many steps of a path.
  string(REGEX MATCHALL "/" steps "${PROJECT_SOURCE_DIR}/")
  list(LENGTH steps depth)
  add_compile_options($<$<CXX_COMPILER_ID:Clang>:-fsanitize-undefined-strip-path-components=${depth}>)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Paths count from the checkout's own folder, so that all checkouts share one cache.
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
    CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
    CCACHE_IGNOREOPTIONS=-fsanitize-undefined-strip-path-components=* ${CCACHE})
endif()

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
