#include "school/server/door.h"
#include "school/server/school.h"
#include <cstdio>
#include <cstdlib>

/// open_school [port]: opens the small school for children on this machine, until it is stopped.
int main(int count, char** arguments)
{
    const int port = count > 1 ? atoi(arguments[1]) : 8085;
    school::School school("school", "school/kept");
    school::Door door(school);
    if (!door.Open(port)) {
        fprintf(stderr, "Port %d is taken: is a school already open?\n", port);
        return 1;
    }
    printf("The school is open at %s (student codes to print are there, too)\n", school._address.c_str());
    fflush(stdout);
    door.Wait();
}
